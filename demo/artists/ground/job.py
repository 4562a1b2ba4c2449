"""What the studio makes files of, and how it knows that they grew old."""
import hashlib
import re

import numpy as np


class Job:
    """Files made from rows of tables and from shapes. When one of the `programs` changes, they are old."""

    folder = 'pictures'
    programs = ()

    def __init__(self, name):
        self.name = name

    def rows(self):
        """What tables say about it beside its shapes."""
        return ()

    def shapes(self):
        """Points and colours of all that is on it."""
        return ()

    def make(self, folder):
        """Writes the files into the folder, and tells their names."""
        raise NotImplementedError

    def mark(self):
        """A few numbers that change with any corner, and one for the rows."""
        sums = np.zeros(6)
        for points, colours in self.shapes():
            n = np.arange(len(points)) + len(points)
            sums[:3] += np.sin(n * 1.7) @ points
            sums[3:] += 30 * (np.sin(n * 2.3) @ colours)
        # Functions lie elsewhere each time, and newer numpys say np.float64(1.5) for 1.5.
        rows = re.sub(r' at 0x[0-9a-f]+|np\.\w+\((.*?)\)', r'\1', repr(self.rows()))
        return [hashlib.sha1(rows.encode()).hexdigest()[:12], *(round(float(value), 1) for value in sums)]
