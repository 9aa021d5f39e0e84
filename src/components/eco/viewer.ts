import {
  Group,
  PerspectiveCamera,
  PointLight,
  Scene,
  SRGBColorSpace,
  type Object3D,
  WebGLRenderer,
} from 'three'
import { OrbitControls } from 'three/examples/jsm/controls/OrbitControls.js'
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js'

const lights = [
  [-8.746, 4.637, -1.113],
  [12.423, 3.471, 0.48],
  [-0.44, 6.241, 1.373],
  [0.734, 4.813, -8.543],
  [0.239, 3.859, 10.019],
] as const

export interface Viewer {
  /** draws only while somebody looks */
  setShown: (isShown: boolean) => void
  end: () => void
}

/**
 * Shows a model that turns, and that can be turned. It fails where the browser can't draw in three
 * dimensions, or when the model doesn't come.
 */
export async function showModel(
  area: HTMLElement,
  address: string,
  signal: AbortSignal,
): Promise<Viewer> {
  const scene = new Scene()
  const camera = new PerspectiveCamera(45, 0.8, 1, 1000)
  camera.position.set(-2900, 125, 255)
  camera.lookAt(0, 0, 0)
  for (const [x, y, z] of lights) {
    // by default light fades with the square of the distance, which would leave the model dark
    const light = new PointLight('#fff', 185, 0, 1)
    light.position.set(x, y, z)
    camera.add(light)
  }
  scene.add(camera)

  const renderer = new WebGLRenderer({ alpha: true, antialias: false })
  renderer.setPixelRatio(devicePixelRatio)
  renderer.outputColorSpace = SRGBColorSpace
  renderer.setSize(area.clientWidth, area.clientHeight)

  const controls = new OrbitControls(camera, renderer.domElement)
  Object.assign(controls, {
    enableDamping: true,
    enableZoom: false,
    enablePan: false,
    minDistance: 100,
    maxDistance: 255,
    maxAzimuthAngle: Math.PI,
  })

  const model = new Group()
  scene.add(model)
  function draw(): void {
    controls.update()
    model.rotation.y += 0.01
    renderer.render(scene, camera)
  }

  function end(): void {
    renderer.setAnimationLoop(null)
    controls.dispose()
    renderer.dispose()
    renderer.forceContextLoss()
    renderer.domElement.remove()
  }

  try {
    const { scene: loaded } = await new GLTFLoader().loadAsync(address)
    signal.throwIfAborted()
    place(loaded)
    model.add(loaded)
  } catch (failure) {
    end()
    throw failure
  }
  area.append(renderer.domElement)
  return { setShown: (isShown) => renderer.setAnimationLoop(isShown ? draw : null), end }
}

function place(loaded: Object3D): void {
  loaded.name = 'model1'
  loaded.position.set(0, -80, 0)
}
