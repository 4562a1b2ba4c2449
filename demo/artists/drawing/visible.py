"""Which triangles of a model can be seen from outside."""
import ctypes

import numpy as np

from drawing.compiled import address, compiled


def visible(points, triangles, views=60, behind=0.9):
    """Without those that nobody sees from any side: the head below the hair, the body below the dress.

    behind: what lies this little behind another triangle counts as seen, for meshes may be drawn nearer than they are.
    """
    if not len(triangles):
        return triangles
    used = points[triangles.ravel()]
    low, high = used.min(0), used.max(0)
    places, corners = np.ascontiguousarray(points - (low + high) / 2, 'f4'), np.ascontiguousarray(triangles, 'i4')
    reach, seen = (high - low).max() * 1.1, np.zeros(len(triangles), 'u1')
    compiled('visible').visible(
        *(
            address(places),
            address(corners),
            len(corners),
            views,
            ctypes.c_float(reach),
            ctypes.c_float(behind),
            address(seen),
        )
    )
    return triangles[seen > 0]
