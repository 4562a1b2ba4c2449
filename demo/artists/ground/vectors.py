"""Directions, turns and blends.

Centimetres; y up, z to the front, +x is her left (our right). Turns are 3 x 3 matrices."""
import numpy as np
from scipy.spatial.transform import Rotation


def unit(vectors):
    """The same directions, one long."""
    return vectors / np.maximum(np.linalg.norm(vectors, axis=-1, keepdims=True), 1e-9)


def mix(a, b, share):
    """From a (share 0) to b (share 1)."""
    return a + (b - a) * share


def smoothstep(low, high, x):
    """0 up to `low`, 1 from `high` on, smooth between them; low may be the greater one."""
    x = np.clip((x - low) / (high - low), 0, 1)
    return x * x * (3 - 2 * x)


def rotation(x=0, y=0, z=0):
    """Turned by these degrees: first round z, then x, then y."""
    return Rotation.from_euler('YXZ', [y, x, z], degrees=True).as_matrix()


def turn_about(axis, degrees):
    return Rotation.from_rotvec(np.radians(degrees) * unit(np.array(axis, float))).as_matrix()


def turn_between(a, b):
    """The shortest turn from direction a to b."""
    a, b = unit(a), unit(b)
    x, y, z = np.cross(a, b)
    across = np.array([[0, -z, y], [z, 0, -x], [-y, x, 0]])
    return np.eye(3) + across + across @ across / max(1 + a @ b, 1e-6)


def axes_along(along, face):
    """Three axes as columns: y runs `along`, z looks to `face` as well as it can."""
    y = unit(np.array(along, float))
    z = unit(np.array(face, float) - y * (np.array(face, float) @ y))
    return np.stack([np.cross(y, z), y, z], 1)
