// A small software renderer that shades as the game's engine would: two tones, cast shadows, rim light.
#include <algorithm>
#include <cmath>
#include <cstring>
#include <vector>
using namespace std;
enum { PX, PY, PZ, NX, NY, NZ, LR, LG, LB, SR, SG, SB, U, V, BIAS, GLOSS, K };  // one corner
enum { UNLIT, CULL, PULL, TEX, ALPHA, RECV, CAST, SOFT, NORIM, HAIR, SKIN, MK };      // one mesh
struct Tex {
  int w, h;
  const float* p;
};
static float step(float a, float b, float x) {
  x = min(1.f, max(0.f, (x - a) / (b - a)));
  return x * x * (3 - 2 * x);
}

// light: dir(3) col(3) ambient tint(3) threshold, rim col(3), rim dir(2), rim width px, gloss col(3)
extern "C" void draw(int W, int H, const float* M, const float* eye, int nv, const float* v, int nt, const int* t, const int* id,
                     const float* mats, const int* tw, const int* th, const float** tp, const float* light,
                     const float* sdir /*2 x 9: right, up, dir*/, float* out, float* zb, float* rimk) {
  const int S = 2048;
  vector<float> sm[2];  // shadow maps: 0 hair only, 1 everything
  float cx = light[20], cy = light[21], cz = light[22], ext[2] = {light[31], light[32]};
  for (int k = 0; k < 2; k++) {
    sm[k].assign(S * S, -1e9f);
    const float* R = sdir + 9 * k;
    float sc = S / (2 * ext[k]);
    for (int i = 0; i < nt; i++) {
      const float* m = mats + MK * id[i];
      int c = (int)m[CAST];
      if (!(c & (1 << k))) continue;
      float q[3][3];
      for (int j = 0; j < 3; j++) {
        const float* p = v + K * t[3 * i + j];
        float d[3] = {p[0] - cx, p[1] - cy, p[2] - cz};
        if (k == 0) {
          d[0] = p[0] - light[23];
          d[1] = p[1] - light[24];
          d[2] = p[2] - light[25];
        }
        for (int a = 0; a < 3; a++) q[j][a] = d[0] * R[3 * a] + d[1] * R[3 * a + 1] + d[2] * R[3 * a + 2];
        q[j][0] = (q[j][0] + ext[k]) * sc;
        q[j][1] = (q[j][1] + ext[k]) * sc;
      }
      float ar = (q[1][0] - q[0][0]) * (q[2][1] - q[0][1]) - (q[2][0] - q[0][0]) * (q[1][1] - q[0][1]);
      if (fabs(ar) < 1e-9) continue;
      int x0 = max(0.f, floorf(min({q[0][0], q[1][0], q[2][0]}))), x1 = min(S - 1.f, ceilf(max({q[0][0], q[1][0], q[2][0]})));
      int y0 = max(0.f, floorf(min({q[0][1], q[1][1], q[2][1]}))), y1 = min(S - 1.f, ceilf(max({q[0][1], q[1][1], q[2][1]})));
      for (int y = y0; y <= y1; y++)
        for (int x = x0; x <= x1; x++) {
          float px = x + .5f, py = y + .5f;
          float a = ((q[1][0] - px) * (q[2][1] - py) - (q[2][0] - px) * (q[1][1] - py)) / ar,
                b = ((q[2][0] - px) * (q[0][1] - py) - (q[0][0] - px) * (q[2][1] - py)) / ar, c = 1 - a - b;
          if (a < 0 || b < 0 || c < 0) continue;
          float z = a * q[0][2] + b * q[1][2] + c * q[2][2];
          if (z > sm[k][y * S + x]) sm[k][y * S + x] = z;
        }
    }
  }
  auto shadow = [&](int k, const float* f, float n, float off, float bias) {
    float p[3] = {f[0] + f[NX] * n * off, f[1] + f[NY] * n * off, f[2] + f[NZ] * n * off};
    const float* R = sdir + 9 * k;
    float d[3] = {p[0] - cx, p[1] - cy, p[2] - cz}, q[3];
    if (k == 0) {
      d[0] = p[0] - light[23];
      d[1] = p[1] - light[24];
      d[2] = p[2] - light[25];
    }
    for (int a = 0; a < 3; a++) q[a] = d[0] * R[3 * a] + d[1] * R[3 * a + 1] + d[2] * R[3 * a + 2];
    float sc = S / (2 * ext[k]), x = (q[0] + ext[k]) * sc - .5f, y = (q[1] + ext[k]) * sc - .5f;
    int xi = floorf(x), yi = floorf(y);
    if (xi < 1 || yi < 1 || xi > S - 3 || yi > S - 3) return 1.f;
    float s = 0, fx = x - xi, fy = y - yi;
    for (int j = -1; j < 3; j++)
      for (int i = -1; i < 3; i++) {
        float wx = i == -1 ? 1 - fx : i == 2 ? fx : 1, wy = j == -1 ? 1 - fy : j == 2 ? fy : 1;
        s += wx * wy * (sm[k][(yi + j) * S + xi + i] < q[2] + bias ? 1 : 0);
      }
    return step(.3f, .7f, s / 9);
  };
  vector<float> sv(nv * 4);
  for (int i = 0; i < nv; i++)
    for (int r = 0; r < 4; r++) {
      const float* p = v + K * i;
      sv[4 * i + r] = M[4 * r] * p[0] + M[4 * r + 1] * p[1] + M[4 * r + 2] * p[2] + M[4 * r + 3];
    }
  const int BH = 16, NB = (H + BH - 1) / BH;
#pragma omp parallel for schedule(dynamic) num_threads(3)
  for (int band = 0; band < NB; band++) {
    int b0 = band * BH, b1 = min(H, b0 + BH) - 1;
    for (int i = 0; i < nt; i++) {
      const float* m = mats + MK * id[i];
      float s[3][3];
      bool bad = false;
      for (int j = 0; j < 3; j++) {
        const float* q = &sv[4 * t[3 * i + j]];
        if (q[3] < 1) {
          bad = true;
          break;
        }
        s[j][0] = (q[0] / q[3] * .5f + .5f) * W;
        s[j][1] = (.5f - q[1] / q[3] * .5f) * H;
        s[j][2] = 1 / q[3];
      }
      if (bad) continue;
      float lo = min({s[0][1], s[1][1], s[2][1]}), hi = max({s[0][1], s[1][1], s[2][1]});
      if (hi < b0 || lo > b1 + 1) continue;
      float ar = (s[1][0] - s[0][0]) * (s[2][1] - s[0][1]) - (s[2][0] - s[0][0]) * (s[1][1] - s[0][1]);
      if (fabs(ar) < 1e-9) continue;
      if (m[CULL] && ar < 0) continue;  // hull: keep what faces away
      int x0 = max(0.f, floorf(min({s[0][0], s[1][0], s[2][0]}))), x1 = min(W - 1.f, ceilf(max({s[0][0], s[1][0], s[2][0]})));
      int y0 = max((float)b0, floorf(lo)), y1 = min((float)b1, ceilf(hi));
      const float *A = v + K * t[3 * i], *B = v + K * t[3 * i + 1], *C = v + K * t[3 * i + 2];
      for (int y = y0; y <= y1; y++)
        for (int x = x0; x <= x1; x++) {
          float px = x + .5f, py = y + .5f;
          float a = ((s[1][0] - px) * (s[2][1] - py) - (s[2][0] - px) * (s[1][1] - py)) / ar,
                b = ((s[2][0] - px) * (s[0][1] - py) - (s[0][0] - px) * (s[2][1] - py)) / ar, c = 1 - a - b;
          if (a < 0 || b < 0 || c < 0) continue;
          a *= s[0][2];
          b *= s[1][2];
          c *= s[2][2];
          float iw = a + b + c, w = 1 / iw, z = w - m[PULL];
          size_t o = (size_t)y * W + x;
          if (z >= zb[o]) continue;
          a *= w;
          b *= w;
          c *= w;
          float f[K];
          for (int k = 0; k < K; k++) f[k] = a * A[k] + b * B[k] + c * C[k];
          float al = m[ALPHA], col[3] = {f[LR], f[LG], f[LB]};
          if (m[TEX] >= 0) {
            int q = m[TEX], w_ = tw[q], h_ = th[q];
            const float* T = tp[q];
            float tx = min(w_ - 1.001f, max(0.f, f[U] * w_ - .5f)), ty = min(h_ - 1.001f, max(0.f, f[V] * h_ - .5f));
            int xi = tx, yi = ty;
            float fx = tx - xi, fy = ty - yi;
            float r[4];
            for (int k = 0; k < 4; k++)
              r[k] = (T[4 * (yi * w_ + xi) + k] * (1 - fx) + T[4 * (yi * w_ + xi + 1) + k] * fx) * (1 - fy) +
                     (T[4 * ((yi + 1) * w_ + xi) + k] * (1 - fx) + T[4 * ((yi + 1) * w_ + xi + 1) + k] * fx) * fy;
            for (int k = 0; k < 3; k++) {
              col[k] *= r[k];
              f[SR + k] *= r[k];
            }
            al *= r[3];
            if (al < .02f) continue;
          }
          if (!m[UNLIT]) {
            float n = 1 / sqrtf(f[NX] * f[NX] + f[NY] * f[NY] + f[NZ] * f[NZ] + 1e-9f);
            float d = (f[NX] * light[0] + f[NY] * light[1] + f[NZ] * light[2]) * n * .5f + .5f + f[BIAS];
            float st = 0;  // strands: the edges of shadow and gloss run along the hair
            if (m[HAIR]) {
              float u = f[U];
              st = sinf(u * 3.1f) * .5f + sinf(u * 7.3f + 1) * .3f + sinf(u * 13.7f + 2) * .2f;
              d += .035f * st;
            }
            float cloth = m[HAIR] || m[SKIN] || m[RECV] == 1 || light[33] <= 0 ? 0 : sinf(f[PX] * .33f + 1.8f * sinf(f[PY] * .24f + f[PZ] * .2f)) * sinf(f[PY] * .19f - f[PX] * .16f + 1);
            d += .035f * cloth;  // photographs show that cloth isn't even
            float k = step(light[9] - m[SOFT], light[9] + m[SOFT], d);
            if (m[RECV] == 1) k = min(k, shadow(0, f, n, 0, .25f));
            if (m[RECV] == 2) k = min(k, shadow(1, f, n, 1.3f, .7f));
            if (m[RECV] == 3) k = min(k, shadow(0, f, n, .5f, .5f));
            // form within both tones: what faces the light is a little brighter, what turns far away deeper; red glows at skin's edge
            float up = .96f + .07f * step(light[9], .95f, d), deep = .16f * step(light[9] - .08f, light[9] - .36f, d);
            float edge = m[RECV] == 1 || m[SKIN] ? .04f * step(light[9] - .10f, light[9], d) * step(light[9] + .08f, light[9], d) : 0;
            for (int q = 0; q < 3; q++) {
              float L = col[q] * light[3 + q] * (m[HAIR] ? up + .05f * st : up + .04f * cloth);
              float Sd = f[SR + q] * light[6 + q] * (1 - deep * (q == 2 ? .5f : 1)) + edge * (q == 0 ? 1 : -.6f);
              col[q] = Sd + (L - Sd) * k;
            }
            float g = step(.46f, .54f, f[GLOSS] + (f[GLOSS] > .02f ? .30f * st : 0)) * (.35f + .65f * k);
            for (int q = 0; q < 3; q++) col[q] += (min(1.f, col[q] * 1.25f + .25f * light[17 + q]) - col[q]) * g * .85f;  // keeps the hair's colour
            if (m[HAIR]) {
              float u = f[U] * .9f + 40, w = u - floorf(u), h = sinf(floorf(u) * 12.9f) * 43.7f;
              h -= floorf(h);  // a few fine drawn lines
              float a0 = .15f + .5f * h, q0 = (f[V] - a0) / (.25f + .3f * h);
              float th = h < .5f && q0 > 0 && q0 < 1 ? .07f * sinf(3.1416f * q0) : 0;
              float ln = th > 0 ? step(th, th * .4f, fabs(w - .5f)) : 0;
              for (int q = 0; q < 3; q++) col[q] += (f[SR + q] * light[6 + q] * .93f - col[q]) * ln * .75f;
            }
          } else
            for (int q = 0; q < 3; q++) col[q] *= .8f * light[3 + q] + .2f * light[6 + q];
          for (int q = 0; q < 3; q++) out[4 * o + q] = out[4 * o + q] * (1 - al) + col[q] * al;
          out[4 * o + 3] = max(out[4 * o + 3], al);
          if (al > .5f) {
            zb[o] = z;
            rimk[o] = m[NORIM] ? 0 : 1;
          }
        }
    }
  }
  // creases: what lies close behind an edge is darker and warmer, as if light didn't reach it
  float fold = light[33], near = light[34];
  if (fold > 0) {
    vector<float> dark((size_t)W * H);
#pragma omp parallel for num_threads(3)
    for (int y = 0; y < H; y++)
      for (int x = 0; x < W; x++) {
        size_t o = (size_t)y * W + x;
        if (zb[o] > 9e5f || !rimk[o]) continue;
        float k = 0;
        auto deep = [&](int X, int Y) { return zb[o] - zb[(size_t)min(H - 1, max(0, Y)) * W + min(W - 1, max(0, X))]; };
        for (int j = 0; j < 14; j++) {  // opposite places together: a slope alone is no crease
          float r = near / zb[o] * (.15f + .85f * j / 14), a = j * 2.4f + (x * 7 + y * 13) % 11 * .57f;
          int u = r * cosf(a), v = r * sinf(a);
          float d = max(deep(x + u, y + v), -3.f) + max(deep(x - u, y - v), -3.f);
          k += step(.15f, 1.5f, d) * step(10, 3, d);
        }
        dark[o] = fold * k / 14;
      }
#pragma omp parallel for num_threads(3)
    for (int y = 2; y < H - 2; y++)
      for (int x = 2; x < W - 2; x++) {
        size_t o = (size_t)y * W + x;
        if (zb[o] > 9e5f || !rimk[o]) continue;
        float k = 0;
        for (int j = -2; j < 3; j++)
          for (int i = -2; i < 3; i++) k += dark[o + (long)j * W + i] / 25;
        out[4 * o] *= 1 - .6f * k;
        out[4 * o + 1] *= 1 - k;
        out[4 * o + 2] *= 1 - .75f * k;
      }
  }
  // rim: a pixel whose neighbour towards the back light is far behind it; two lights
  float rw = light[15];
  for (int n = 0; n < 2 && rw > 0; n++) {
    const float *rc = light + (n ? 26 : 10), *rd = light + (n ? 29 : 13);
    if (rc[0] + rc[1] + rc[2] <= 0) continue;
#pragma omp parallel for num_threads(3)
    for (int y = 0; y < H; y++)
      for (int x = 0; x < W; x++) {
        size_t o = (size_t)y * W + x;
        if (rimk[o] <= 0) continue;
        float k = 0;
        for (int j = 1; j <= 4; j++) {
          int X = min(W - 1, max(0, (int)(x + rd[0] * rw * j / 4))), Y = min(H - 1, max(0, (int)(y - rd[1] * rw * j / 4)));
          float d = zb[(size_t)Y * W + X] - zb[o];
          k = max(k, step(light[16], light[16] * 2, d) * (1.15f - j * .25f));
        }
        for (int q = 0; q < 3; q++) out[4 * o + q] += rc[q] * k * (.35f + .65f * out[4 * o + q]);
      }
  }
}

// Which triangles can be seen from any side: those that stand in front somewhere in one of the pictures, or so little behind
// that a surface that is drawn nearer than it is could come before the other one.
extern "C" void seen(int nt, const float* p, const int* t, int views, int S, float centimetres, unsigned char* out) {
#pragma omp parallel for schedule(dynamic) num_threads(3)
  for (int k = 0; k < views; k++) {
    float up = 1 - (2 * k + 1.f) / views, a = k * 2.39996f, r = sqrtf(1 - up * up);  // evenly over the sphere
    float f[3] = {r * cosf(a), up, r * sinf(a)}, x[3] = {f[2] / r, 0, -f[0] / r};
    float y[3] = {f[1] * x[2], f[2] * x[0] - f[0] * x[2], -f[1] * x[0]};
    vector<float> z(S * S, -1e9f);
    auto each = [&](int i, auto visit) {  // pixel of a triangle: its place in z, how near it is
      float q[3][3], c = S / centimetres;
      for (int j = 0; j < 3; j++) {
        const float* v = p + 3 * t[3 * i + j];
        q[j][0] = (v[0] * x[0] + v[1] * x[1] + v[2] * x[2]) * c + S / 2;
        q[j][1] = (v[0] * y[0] + v[1] * y[1] + v[2] * y[2]) * c + S / 2;
        q[j][2] = v[0] * f[0] + v[1] * f[1] + v[2] * f[2];
      }
      float ar = (q[1][0] - q[0][0]) * (q[2][1] - q[0][1]) - (q[2][0] - q[0][0]) * (q[1][1] - q[0][1]);
      if (fabs(ar) < 1e-6) return;
      for (int Y = max(0.f, min({q[0][1], q[1][1], q[2][1]})); Y <= min(S - 1.f, max({q[0][1], q[1][1], q[2][1]})); Y++)
        for (int X = max(0.f, min({q[0][0], q[1][0], q[2][0]})); X <= min(S - 1.f, max({q[0][0], q[1][0], q[2][0]})); X++) {
          float u = ((q[1][0] - X) * (q[2][1] - Y) - (q[2][0] - X) * (q[1][1] - Y)) / ar,
                v = ((q[2][0] - X) * (q[0][1] - Y) - (q[0][0] - X) * (q[2][1] - Y)) / ar, w = 1 - u - v;
          if (u >= 0 && v >= 0 && w >= 0) visit(z[Y * S + X], u * q[0][2] + v * q[1][2] + w * q[2][2]);
        }
    };
    for (int i = 0; i < nt; i++) each(i, [](float& front, float d) { front = max(front, d); });
    for (int i = 0; i < nt; i++)
      if (!out[i]) each(i, [&](float front, float d) { out[i] |= d > front - 0.9f; });
  }
}
