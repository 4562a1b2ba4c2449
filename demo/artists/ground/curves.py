"""Smooth lines through a few points."""
import numpy as np
from scipy.interpolate import CubicHermiteSpline, PchipInterpolator


def curve(points, n=None, t=None):
    """Places on a smooth line through the points: n at even steps, or those at t (0: the first point, 1: the last)."""
    points = np.array(points, float)
    t = np.linspace(0, 1, n) if t is None else np.array(t, float)
    line = CubicHermiteSpline(np.arange(len(points)), points, np.gradient(points, axis=0))
    return line(np.clip(t, 0, 1) * (len(points) - 1))


def profile(xs, ys):
    """A smooth function through a table that never swings beyond its values; outside it stays as at the ends."""
    slopes = PchipInterpolator(xs, ys).derivative()(xs)
    slopes[[0, -1]] = (np.diff(ys) / np.diff(xs))[[0, -1]]  # it ends as steep as its last two rows
    line = CubicHermiteSpline(xs, ys, slopes)
    return lambda x: line(np.clip(x, xs[0], xs[-1]))
