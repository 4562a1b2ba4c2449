"""Smooth lines through a few points."""
import numpy as np
from scipy.interpolate import CubicHermiteSpline


def curve(points, n=None, t=None):
    """Places on a smooth line through the points: n at even steps, or those at t (0: the first point, 1: the last)."""
    points = np.array(points, float)
    t = np.linspace(0, 1, n) if t is None else np.array(t, float)
    line = CubicHermiteSpline(np.arange(len(points)), points, np.gradient(points, axis=0))
    return line(np.clip(t, 0, 1) * (len(points) - 1))


def profile(xs, ys):
    """A smooth function through a table that never swings beyond its values; outside it stays as at the ends."""
    xs, ys = np.array(xs, float), np.array(ys, float)
    width, slope = np.diff(xs), np.diff(ys) / np.diff(xs)
    before, after = slope[:-1], slope[1:]
    rising = before * after > 0
    weight = np.stack([2 * width[1:] + width[:-1], width[1:] + 2 * width[:-1]])
    with np.errstate(divide='ignore', invalid='ignore'):
        inside = np.where(rising, weight.sum(0) / (weight[0] / before + weight[1] / after), 0)
    line = CubicHermiteSpline(xs, ys, np.r_[slope[0], inside, slope[-1]])
    return lambda x: line(np.clip(x, xs[0], xs[-1]))
