"""A binary glTF 2.0 document: arrays with their descriptions."""
import json
import struct

import numpy as np

TYPES = {'u1': 5121, 'i2': 5122, 'u2': 5123, 'u4': 5125, 'f4': 5126}  # of numpy and of glTF


class Document:
    def __init__(self):
        self.data, self.views, self.accessors = bytearray(), [], []

    def view(self, content):
        self.views.append(dict(buffer=0, byteOffset=len(self.data), byteLength=len(content)))
        self.data += content + bytes(-len(content) % 4)
        return len(self.views) - 1

    def accessor(self, array, kind, **more):
        """kind: what a row is, as glTF says it."""
        if 'bufferView' not in more and 'sparse' not in more:
            more['bufferView'] = self.view(np.ascontiguousarray(array).tobytes())
        self.accessors.append(dict(componentType=TYPES[array.dtype.str[1:]], count=len(array), type=kind, **more))
        return len(self.accessors) - 1

    def floats(self, array, kind, limits=False):
        array = np.array(array, 'f4')
        low, high = np.atleast_1d(array.min(0)), np.atleast_1d(array.max(0))
        return self.accessor(array, kind, **(dict(min=low.tolist(), max=high.tolist()) if limits else {}))

    def shares(self, array):
        """Four values of 0 to 1, a byte each."""
        return self.accessor(as_bytes(array), 'VEC4', normalized=True)

    def change(self, array, kind):
        """Only the rows that aren't 0 are in the file; None if all are."""
        array = np.array(array, 'f4')
        rows = np.nonzero(np.abs(array).max(1) > 1e-5)[0].astype('u2')
        if not len(rows):
            return None
        indices = dict(bufferView=self.view(rows.tobytes()), componentType=TYPES['u2'])
        values = dict(bufferView=self.view(array[rows].tobytes()))
        limits = dict(min=array.min(0).tolist(), max=array.max(0).tolist())
        return self.accessor(array, kind, **limits, sparse=dict(count=len(rows), indices=indices, values=values))

    def save(self, path, **parts):
        """parts: nodes, meshes and whatever else it has."""
        document = dict(asset=dict(version='2.0'), buffers=[dict(byteLength=len(self.data))], bufferViews=self.views)
        text = json.dumps({**document, 'accessors': self.accessors, **parts}, separators=(',', ':')).encode()
        text += b' ' * (-len(text) % 4)
        with open(path, 'wb') as file:
            file.write(struct.pack('<4sII', b'glTF', 2, 28 + len(text) + len(self.data)))
            for kind, content in ((b'JSON', text), (b'BIN\0', self.data)):
                file.write(struct.pack('<I4s', len(content), kind) + content)


def as_bytes(array):
    return (np.clip(array, 0, 1) * 255 + 0.5).astype('u1')
