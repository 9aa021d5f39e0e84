/*
 * Builds each model as a list of coloured meshes, joins them in a group and has three's exporter
 * turn that into a binary glTF file. The exporter expects a browser's FileReader, so a small
 * substitute is made global before the first export. A new entry in models is enough for another
 * file, which is named after its key.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import {
  BoxGeometry,
  type BufferGeometry,
  CapsuleGeometry,
  ConeGeometry,
  CylinderGeometry,
  Group,
  Mesh,
  MeshStandardMaterial,
  SphereGeometry,
} from 'three'
import { GLTFExporter } from 'three/examples/jsm/exporters/GLTFExporter.js'

/**
 * Makes the collectibles of the puzzles from simple shapes: each stands on 0, is up to 150 high and
 * 90 wide, and becomes service/eco/models/NAME.glb.
 */

/** The exporter reads its own blobs as a browser would. */
class FileReaderStandIn {
  /**
   * Only what the exporter uses is here: it sets onloadend, starts the reading and takes result
   * once it is called.
   */
  result: ArrayBuffer | null = null
  onloadend?: () => void
  readAsArrayBuffer(blob: Blob) {
    // The buffer comes later, so a handler that is set right after this call is still in time. The
    // result has to be there before the handler runs.
    void blob.arrayBuffer().then((buffer) => {
      this.result = buffer
      this.onloadend?.()
    })
  }
}
Object.assign(globalThis, { FileReader: FileReaderStandIn })

type Place = [x: number, y: number, z?: number]

/**
 * The place is the middle of the shape, not its foot, and tilt is in radians around the z axis: a
 * positive one leans the top to the left, towards -x.
 */
function shape(geometry: BufferGeometry, color: string, [x, y, z = 0]: Place, tilt = 0): Mesh {
  const material = new MeshStandardMaterial({ color, roughness: 0.6, metalness: 0.1 })
  const mesh = new Mesh(geometry, material)
  mesh.position.set(x, y, z)
  mesh.rotation.z = tilt
  return mesh
}

/**
 * 8 high with its middle at 4, so it reaches from 0 to 8 and other shapes stand on 8. It is a
 * function because a mesh can be in one group only.
 */
const base = (color: string) => shape(new CylinderGeometry(45, 45, 8, 40), color, [0, 4])

/**
 * To stack a shape, add half its height to where it begins: the lighthouse's first part is 34 high
 * at 25, so it goes from 8 to 42. The next, 22 high at 51, begins at 40, and the overlap of 2
 * leaves no gap.
 */
const models: Record<string, Mesh[]> = {
  lighthouse: [
    base('#3f6f8f'),
    shape(new CylinderGeometry(15, 24, 34, 32), '#f5f1ea', [0, 25]),
    shape(new CylinderGeometry(13, 17, 22, 32), '#e0564a', [0, 51]),
    shape(new CylinderGeometry(11, 14, 26, 32), '#f5f1ea', [0, 74]),
    shape(new CylinderGeometry(18, 18, 4, 32), '#33455c', [0, 89]),
    shape(new CylinderGeometry(9, 9, 18, 24), '#ffd76a', [0, 100]),
    shape(new ConeGeometry(15, 18, 32), '#e0564a', [0, 118]),
  ],
  heron: [
    base('#5f9c7a'),
    shape(new CylinderGeometry(1.8, 1.8, 48, 12), '#e39a3b', [-8, 32]),
    shape(new CylinderGeometry(1.8, 1.8, 48, 12), '#e39a3b', [8, 32]),
    shape(new SphereGeometry(24, 32, 24), '#ffffff', [0, 70]),
    shape(new ConeGeometry(12, 34, 24), '#dfe7ec', [-28, 72], 1.9),
    shape(new CapsuleGeometry(6, 36, 8, 20), '#ffffff', [20, 98], -0.35),
    shape(new SphereGeometry(10, 24, 18), '#ffffff', [28, 124]),
    shape(new ConeGeometry(3.5, 24, 16), '#f2a13a', [43, 123], -1.6),
    shape(new SphereGeometry(1.8, 12, 12), '#222222', [32, 127, 8]),
    shape(new SphereGeometry(1.8, 12, 12), '#222222', [32, 127, -8]),
    shape(new CylinderGeometry(1.2, 1.2, 60, 8), '#8bb04a', [-34, 38], 0.08),
    shape(new CapsuleGeometry(3, 12, 6, 12), '#8a5a33', [-37, 72], 0.08),
  ],
  tree: [
    base('#a9c46c'),
    shape(new CylinderGeometry(7, 9, 30, 20), '#8a5a3a', [0, 22]),
    shape(new ConeGeometry(40, 44, 32), '#3f8f5a', [0, 56]),
    shape(new ConeGeometry(32, 40, 32), '#4aa367', [0, 84]),
    shape(new ConeGeometry(23, 36, 32), '#58b675', [0, 110]),
    shape(new BoxGeometry(10, 10, 10), '#ffd76a', [0, 132], 0.78),
  ],
}

mkdirSync('service/eco/models', { recursive: true })
for (const [name, shapes] of Object.entries(models)) {
  const group = new Group().add(...shapes)
  // With binary the exporter gives an ArrayBuffer, otherwise an object for JSON; the cast below
  // relies on it.
  const file = await new GLTFExporter().parseAsync(group, { binary: true })
  writeFileSync(`service/eco/models/${name}.glb`, new Uint8Array(file as ArrayBuffer))
}
console.log(`${Object.keys(models).length} models are in service/eco/models.`)
