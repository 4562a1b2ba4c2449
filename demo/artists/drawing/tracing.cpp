// Light for the places: sun, sky, lamps, two bounces, mirrors, wet ground, air. Embree finds what a ray meets.
#include <embree3/rtcore.h>
#include <algorithm>
#include <cmath>
#include <vector>
using namespace std;
struct V {
  float x, y, z;
  V operator+(V b) const { return {x + b.x, y + b.y, z + b.z}; }
  V operator-(V b) const { return {x - b.x, y - b.y, z - b.z}; }
  V operator*(V b) const { return {x * b.x, y * b.y, z * b.z}; }
  V operator*(float s) const { return {x * s, y * s, z * s}; }
  void operator+=(V b) { *this = *this + b; }
};
static float dot(V a, V b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
static V cross(V a, V b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
static V norm(V a) { return a * (1 / sqrtf(max(dot(a, a), 1e-20f))); }
static V mix(V a, V b, float t) { return a + (b - a) * t; }
static float lum(V a) { return .3f * a.x + .55f * a.y + .15f * a.z; }
static float step(float a, float b, float x) {
  x = min(1.f, max(0.f, (x - a) / (b - a)));
  return x * x * (3 - 2 * x);
}
struct Rng {
  unsigned s;
  float operator()() {
    s = s * 747796405u + 2891336453u;
    unsigned w = ((s >> ((s >> 28) + 4)) ^ s) * 277803737u;
    return ((w >> 22) ^ w) * 2.3283064e-10f;
  }
};
static float dice(int x, int y, int z = 0) { return Rng{unsigned(x) * 73856093u ^ unsigned(y) * 19349663u ^ unsigned(z) * 83492791u}(); }
static float noise(float x, float y, float z) {
  int i = floorf(x), j = floorf(y), k = floorf(z);
  float u = step(0, 1, x - i), v = step(0, 1, y - j), w = step(0, 1, z - k), s = 0;
  for (int n = 0; n < 8; n++) s += dice(i + (n & 1), j + (n >> 1 & 1), k + (n >> 2)) * (n & 1 ? u : 1 - u) * (n & 2 ? v : 1 - v) * (n & 4 ? w : 1 - w);
  return s;
}

enum { EMIT, CAST, MIRROR, BLUR, PATTERN, SIZE, TEX, VARY, ALPHA, MK };  // a part's surface
enum { PLAIN, PLANKS, TILES, BRICKS, PUDDLES, WINDOWS, DROPS, RIBS, CLOTH };
struct Lamp { V at, col, dir; float in, out, r, beam; };
struct Tex { int w, h; const float* p; };
struct Env { V sun, suncol, sky, rest; float spread, air, wet, lamps; };
struct Scene {
  vector<V> pos, nrm, col;
  const float *uv, *mats;
  const int *tri, *id;
  vector<Tex> tex;
  vector<Lamp> lamps;
  Tex dome;
  Env e;
  RTCScene all;
};
struct Hit { V p, n, col, emit; float t, mirror, blur, cast; };

static V texel(const Tex& t, float u, float v, float* a = 0) {
  float x = min(t.w - 1.001f, max(0.f, u * t.w - .5f)), y = min(t.h - 1.001f, max(0.f, v * t.h - .5f)), c[4];
  int i = x, j = y;
  x -= i, y -= j;
  const float *p = t.p + 4 * (j * t.w + i), *q = p + 4 * t.w;
  for (int k = 0; k < 4; k++) c[k] = (p[k] * (1 - x) + p[4 + k] * x) * (1 - y) + (q[k] * (1 - x) + q[4 + k] * x) * y;
  if (a) *a = c[3];
  return {c[0], c[1], c[2]};
}
static V dome(const Scene& s, V d) { return texel(s.dome, atan2f(d.x, -d.z) / 6.2831853f + .5f, acosf(max(0.f, min(1.f, d.y))) / 1.57079633f); }

// What the ray meets, with its colour; false for the sky. Panes with drops bend the ray.
static bool meet(const Scene& s, RTCScene in, V o, V& d, Hit& h, float near_ = .05f) {
  float gone = 0;
  for (int n = 0; n < 12; n++) {
    RTCIntersectContext c;
    rtcInitIntersectContext(&c);
    RTCRayHit r{};
    r.ray = {o.x, o.y, o.z, near_, d.x, d.y, d.z, 0, 1e7f, ~0u, 0, 0};
    r.hit.geomID = RTC_INVALID_GEOMETRY_ID;
    rtcIntersect1(in, &c, &r);
    if (r.hit.geomID == RTC_INVALID_GEOMETRY_ID) return false;
    const int f = ((int*)rtcGetGeometryUserData(rtcGetGeometry(in, r.hit.geomID)))[r.hit.primID], *t = s.tri + 3 * f;
    const float* m = s.mats + MK * s.id[f];
    float b = r.hit.u, g = r.hit.v, a = 1 - b - g, u = 0, v = 0, al = m[ALPHA];
    for (int k = 0; k < 3; k++) u += (k ? k == 1 ? b : g : a) * s.uv[2 * t[k]], v += (k ? k == 1 ? b : g : a) * s.uv[2 * t[k] + 1];
    h.p = o + d * r.ray.tfar;
    h.t = gone + r.ray.tfar;
    V face = norm(V{r.hit.Ng_x, r.hit.Ng_y, r.hit.Ng_z});
    h.n = s.nrm[t[0]] * a + s.nrm[t[1]] * b + s.nrm[t[2]] * g;
    h.n = dot(h.n, h.n) > .01f ? norm(h.n) : face;
    if (dot(face, d) > 0) face = face * -1;
    if (dot(h.n, face) < 0) h.n = h.n * -1;
    h.col = s.col[t[0]] * a + s.col[t[1]] * b + s.col[t[2]] * g;
    if (m[TEX] >= 0) {
      float x;
      h.col = h.col * texel(s.tex[m[TEX]], u, v, &x);
      al *= x;
    }
    h.mirror = m[MIRROR], h.blur = m[BLUR], h.cast = m[CAST];
    float e = m[EMIT], z = m[SIZE], k = 1;
    int i, j;
    V q = h.p;
    switch ((int)m[PATTERN]) {
      case PLANKS:
        i = floorf(u / z), j = floorf(v / (z * 13) + dice(i, 7));
        k = .80f + .30f * dice(i, j) + .10f * (noise(u * .9f, v * .05f, i * 9.f) - .5f);
        k *= 1 - .55f * step(.035f, .01f, min(u / z - i, 1 - u / z + i));
        break;
      case TILES:
        i = floorf(u / z), j = floorf(v / z);
        k = .94f + .10f * dice(i, j);
        k *= 1 - .35f * step(.022f, .008f, min(min(u / z - i, 1 - u / z + i), min(v / z - j, 1 - v / z + j)));
        h.mirror *= .7f + .3f * dice(j, i);
        break;
      case BRICKS: {
        j = floorf(v / z * 2.6f);
        float x = u / z + .5f * (j & 1), y = v / z * 2.6f;
        i = floorf(x);
        k = .74f + .42f * dice(i, j);
        k = k + (.62f - k) * step(.10f, .05f, min(min(x - i, 1 - x + i) * 2.6f, min(y - j, 1 - y + j)));
        break;
      }
      case PUDDLES: {
        float w = step(.44f, .56f, .65f * noise(q.x / z, 3, q.z / z) + .35f * noise(q.x / z * 3.1f, 5, q.z / z * 3.1f));
        k = (1 - .45f * w) * (.92f + .16f * noise(q.x * .6f, 1, q.z * .6f));
        h.mirror *= .22f + .78f * w;
        h.blur *= 1 - .9f * w;
        break;
      }
      case WINDOWS: {
        i = floorf(u / z), j = floorf(v / z * .8f);
        float x = u / z - i, y = v / z * .8f - j, w = step(.2f, .24f, min(x, 1 - x)) * step(.24f, .28f, min(y, 1 - y));
        bool on = dice(i, j, s.id[f]) < m[CAST];
        k = 1 - .3f * w;
        if (on && w > 0) h.col = mix(h.col, mix(V{1.f, .72f, .38f}, V{1.f, .92f, .72f}, dice(j, i)), w * min(1.f, s.e.lamps)), e = e * w * (.5f + .5f * dice(i, j, 5));
        else e = 0;
        h.cast = 1;
        break;
      }
      case DROPS: {  // rain on a pane: every drop shows the world upside down
        V bend{};
        for (int l = 0; l < 3; l++) {
          float c = z * (l == 0 ? 1 : l == 1 ? .45f : .2f), run = l ? 0 : 1;
          float x = u / c, y = v / c / (1 + run);
          i = floorf(x), j = floorf(y);
          float rx = x - i - .3f - .4f * dice(i, j, l), ry = (y - j - .3f - .4f * dice(j, i, l)) * (1 + run), rr = (.10f + .2f * dice(i, j, l + 9)) * (dice(i, j, l + 4) < .55f);
          float dd = sqrtf(rx * rx + ry * ry * (ry > 0 ? .45f : 1)) / max(rr, 1e-3f);
          if (dd < 1) {
            V side = norm(cross({0, 1, 0}, face));
            bend = (side * rx + V{0, 1, 0} * ry) * (-.9f / max(rr, 1e-3f) * dd);
            break;
          }
        }
        gone += r.ray.tfar;
        o = h.p;
        d = norm(d + bend);
        near_ = .05f;
        continue;
      }
      case RIBS:
        h.n = norm(h.n + norm(cross(h.n, {0, 1, 0.01f})) * (.5f * sinf(u / z * 6.2832f)));
        k = .92f + .08f * sinf(u / z * 6.2832f);
        break;
      case CLOTH:
        h.n = norm(h.n + norm(cross(h.n, {0, 1, 0.01f})) * (.75f * sinf(u / z * 6.2832f + 2.2f * noise(u / z * .7f, v / z * .12f, 3))));
        break;
    }
    if (s.e.wet > 0 && h.n.y > .95f && q.y < 25) {  // after rain: puddles, and a gleam on all the rest
      float w = step(.42f, .56f, .65f * noise(q.x / 120, 3, q.z / 90) + .35f * noise(q.x / 37, 5, q.z / 30));
      h.mirror = max(h.mirror, s.e.wet * (.35f + .65f * w));
      h.blur = .10f - .09f * w;
      k *= .72f - .2f * w;
    }
    if (al < .5f) {
      gone += r.ray.tfar;
      o = h.p;
      near_ = .05f;
      continue;
    }
    float y = m[VARY];  // a painter's uneven colour
    if (y > 0) k *= 1 + y * (noise(q.x * .021f, q.y * .021f, q.z * .021f) + .6f * noise(q.x * .09f, q.y * .06f, q.z * .09f) - .8f);
    h.emit = h.col * (e * s.e.lamps);
    h.col = h.col * k;
    return true;
  }
  return false;
}

static bool dark(const Scene& s, V o, V d, float far_) {
  RTCIntersectContext c;
  rtcInitIntersectContext(&c);
  RTCRay r{o.x, o.y, o.z, .05f, d.x, d.y, d.z, 0, far_, ~0u, 0, 0};
  rtcOccluded1(s.all, &c, &r);
  return r.tfar < 0;
}
static V about(V n, Rng& g, float spread) {  // a direction near n; spread 1: as light leaves chalk
  float a = 6.2831853f * g(), q = g() * spread * spread, r = sqrtf(q);
  V x = norm(cross(fabsf(n.y) > .9f ? V{1, 0, 0} : V{0, 1, 0}, n));
  return norm(x * (r * cosf(a)) + cross(n, x) * (r * sinf(a)) + n * sqrtf(max(0.f, 1 - q)));
}
static V light(const Scene& s, V p, V n, Rng& g, int bounces);

static V seen(const Scene& s, V o, V d, Rng& g, int bounces, bool eye) {
  Hit h;
  if (!meet(s, s.all, o, d, h)) return eye ? dome(s, d) : dome(s, d) * s.e.sky;
  V e = h.emit * (eye ? 1 : h.cast);
  if (!eye) e = e * min(1.f, 5 / max(lum(e), 1e-3f));
  V l = light(s, h.p, h.n, g, bounces);
  for (int i = 0; eye && i < 3; i++) l += light(s, h.p, h.n, g, bounces);  // a mirror has to be clear
  return e + h.col * l * (eye ? .25f : 1);
}
// Light that falls on a place: sun, one lamp (the likelier the more it gives), and what the surroundings throw back.
static V light(const Scene& s, V p, V n, Rng& g, int bounces) {
  V e{}, o = p + n * .1f;
  if (lum(s.e.suncol) > 0) {
    V d = about(s.e.sun, g, s.e.spread);
    float c = dot(n, d);
    if (c > 0 && !dark(s, o, d, 1e7f)) e += s.e.suncol * c;
  }
  float w[96], sum = 0;
  int n_ = min<int>(96, s.lamps.size());
  for (int i = 0; i < n_; i++) {
    const Lamp& l = s.lamps[i];
    V d = l.at - o;
    float q = dot(d, d), r = sqrtf(q);
    w[i] = lum(l.col) * max(0.f, dot(n, d) / r) * step(l.out, l.in, -dot(d, l.dir) / r) * 1e4f / max(q, 900.f);
    sum += w[i];
  }
  if (sum > 1e-5f) {
    float x = g() * sum;
    int i = 0;
    while (i < n_ - 1 && (x -= w[i]) > 0) i++;
    const Lamp& l = s.lamps[i];
    V d = l.at + V{g() - .5f, g() - .5f, g() - .5f} * (2 * l.r) - o;
    float r = sqrtf(dot(d, d));
    if (!dark(s, o, d * (1 / r), r - l.r * 1.8f - 1)) e += l.col * (sum / lum(l.col));
  }
  return e + (bounces > 0 ? seen(s, o, about(n, g, 1), g, bounces - 1, false) : s.e.rest);
}

// Pictures of the layers one by one (-1: lit by all, seen by none). Per pixel: colour 3, cover, light 3, shine 3, air 3, normal 3, distance.
extern "C" void trace(int nv, const float* v /*place 3, normal 3, colour 3*/, const float* uv, int nt, const int* tri, const int* id, const int* layer, const float* mats, int ntex,
                      const int* tw, const int* th, const float** tp, int nl, const float* lamps, const int* dw, const float* dome_, const float* env, const float* cam, int W, int H, int spp,
                      int layers, float* out, int np, const float* probes, float* lit) {
  Scene s;
  s.uv = uv, s.mats = mats, s.tri = tri, s.id = id;
  for (int i = 0; i < nv; i++) {
    const float* p = v + 9 * i;
    s.pos.push_back({p[0], p[1], p[2]}), s.nrm.push_back({p[3], p[4], p[5]}), s.col.push_back({p[6], p[7], p[8]});
  }
  for (int i = 0; i < ntex; i++) s.tex.push_back({tw[i], th[i], tp[i]});
  s.lamps.assign((const Lamp*)lamps, (const Lamp*)lamps + nl);
  s.dome = {dw[0], dw[1], dome_};
  s.e = *(const Env*)env;
  RTCDevice dev = rtcNewDevice("threads=3");
  vector<RTCScene> sc(layers + 1);
  vector<vector<int>> own(layers + 1);
  for (int k = 0; k <= layers; k++) {  // the last holds everything but panes
    for (int i = 0; i < nt; i++)
      if (k == layers ? mats[MK * id[i] + PATTERN] != DROPS : layer[i] == k) own[k].push_back(i);
    sc[k] = rtcNewScene(dev);
    RTCGeometry g = rtcNewGeometry(dev, RTC_GEOMETRY_TYPE_TRIANGLE);
    float* p = (float*)rtcSetNewGeometryBuffer(g, RTC_BUFFER_TYPE_VERTEX, 0, RTC_FORMAT_FLOAT3, 12, nv);
    copy(&s.pos[0].x, &s.pos[0].x + 3 * nv, p);
    if (own[k].size()) {
      unsigned* q = (unsigned*)rtcSetNewGeometryBuffer(g, RTC_BUFFER_TYPE_INDEX, 0, RTC_FORMAT_UINT3, 12, own[k].size());
      for (size_t i = 0; i < own[k].size(); i++) copy(tri + 3 * own[k][i], tri + 3 * own[k][i] + 3, q + 3 * i);
      rtcSetGeometryUserData(g, own[k].data());
      rtcCommitGeometry(g);
      rtcAttachGeometry(sc[k], g);
    }
    rtcReleaseGeometry(g);
    rtcCommitScene(sc[k]);
  }
  s.all = sc[layers];
  const V eye{cam[0], cam[1], cam[2]}, r{cam[3], cam[4], cam[5]}, u{cam[6], cam[7], cam[8]}, f{cam[9], cam[10], cam[11]};
#pragma omp parallel for schedule(dynamic) num_threads(3)
  for (int y = 0; y < H * layers; y++)
    for (int x = 0; x < W; x++) {
      int k = y / H;
      float* o = out + ((size_t)y * W + x) * 17;
      V sum[5]{};
      float cover = 0, far_ = 0;
      for (int q = 0; q < spp; q++) {
        Rng g{unsigned(((y % H) * W + x) * 64 + q) * 9781u + k};
        g();
        float px = (x + g()) / W * 2 - 1, py = 1 - (y % H + g()) / H * 2;
        V d = norm(f + r * (px * cam[12] * W / H) + u * (py * cam[12]));
        Hit h;
        bool hit = meet(s, sc[k], eye, d, h, 5);
        if (!hit && k > 0) continue;
        if (hit && h.mirror >= .8f) {  // a looking-glass: what stands in it is the picture
          V c = h.col, o = h.p + h.n * .1f;
          float t = h.t;
          d = norm(d - h.n * (2 * dot(d, h.n)));
          if ((hit = meet(s, s.all, o, d, h))) h.col = h.col * c * .95f, h.emit = h.emit * c, h.t += t;
        }
        cover++;
        float t = hit ? h.t : 1e5f;
        if (hit) {
          sum[0] += h.col;
          sum[3] += h.n;
          sum[2] += h.emit;
          sum[1] += light(s, h.p, h.n, g, 2);
          if (h.mirror > 0) {
            V b = d - h.n * (2 * dot(d, h.n));
            float c = 1 + dot(d, h.n), m = h.mirror >= .8f ? h.mirror : h.mirror * (.25f + .75f * max(0.f, c) * c);
            b = about(norm(b), g, h.blur);
            V w = seen(s, h.p + h.n * .1f, b, g, 1, true);
            sum[2] += w * (m * min(1.f, (h.blur > .03f ? 2.5f : 8.f) / max(lum(w), 1e-3f)));
          }
        } else
          sum[2] += dome(s, d);
        far_ += min(t, 1e5f);
        if (s.e.air > 0) {
          float l = min(t, 2500.f) * g();
          if (!dark(s, eye + d * l, s.e.sun, 1e7f)) sum[4] += s.e.suncol * (s.e.air * min(t, 2500.f) * 1e-3f);
        }
        for (const Lamp& l : s.lamps)  // beams: how near the ray passes their axis
          if (l.beam > 0) {
            V w = eye - l.at;
            float b = dot(d, l.dir), dd = dot(d, w), e = dot(l.dir, w), n = max(1 - b * b, .02f), a = (b * e - dd) / n, c = (e - b * dd) / n;
            a = min(max(a, 0.f), t);
            c = max(dot(eye + d * a - l.at, l.dir), 0.f);
            V z = eye + d * a - (l.at + l.dir * c);
            float wide = l.r + c * sqrtf(1 / (l.out * l.out) - 1);
            sum[4] += l.col * (l.beam * expf(-2.2f * dot(z, z) / (wide * wide)) * 60 / (60 + wide) * step(0, 30, c) / (1 + c * .0012f) / sqrtf(n));
          }
      }
      float i = 1 / max(cover, 1.f);
      V a = sum[0] * i, e = sum[1] * i, m = sum[2] * i, n = sum[3] * i, w = sum[4] * i;
      float z[17] = {a.x, a.y, a.z, cover / spp, e.x, e.y, e.z, m.x, m.y, m.z, w.x, w.y, w.z, n.x, n.y, n.z, far_ * i};
      copy(z, z + 17, o);
    }
#pragma omp parallel for num_threads(3)
  for (int i = 0; i < np; i++) {  // light on points of a person
    V sum{}, p{probes[6 * i], probes[6 * i + 1], probes[6 * i + 2]}, n{probes[6 * i + 3], probes[6 * i + 4], probes[6 * i + 5]};
    Rng g{unsigned(i + 1) * 7919u};
    for (int q = 0; q < 600; q++) sum += light(s, p, n, g, 2);
    lit[3 * i] = sum.x / 600, lit[3 * i + 1] = sum.y / 600, lit[3 * i + 2] = sum.z / 600;
  }
  for (RTCScene q : sc) rtcReleaseScene(q);
  rtcReleaseDevice(dev);
}

// Smooths k values per pixel where normal and distance agree; guide: normal 3, distance, cover. Strides in floats.
extern "C" void calm(int W, int H, float* a, const float* guide, int rounds, float tone) {
  vector<float> b((size_t)W * H * 3);
  static const float kern[3] = {.375f, .25f, .0625f};
  for (int r = 0; r < rounds; r++) {
    int st = 1 << r;
#pragma omp parallel for schedule(dynamic, 8) num_threads(3)
    for (int y = 0; y < H; y++)
      for (int x = 0; x < W; x++) {
        size_t o = (size_t)y * W + x;
        const float *g = guide + 5 * o, *c = a + 3 * o;
        float s[3] = {}, w = 0, lc = .3f * c[0] + .55f * c[1] + .15f * c[2];
        for (int j = -2; j <= 2; j++)
          for (int i = -2; i <= 2; i++) {
            int X = x + i * st, Y = y + j * st;
            if (X < 0 || Y < 0 || X >= W || Y >= H) continue;
            size_t q = (size_t)Y * W + X;
            const float *h = guide + 5 * q, *e = a + 3 * q;
            if (h[4] <= 0) continue;
            float n = max(0.f, g[0] * h[0] + g[1] * h[1] + g[2] * h[2]), le = .3f * e[0] + .55f * e[1] + .15f * e[2];
            n *= n, n *= n, n *= n, n *= n;
            float k = kern[abs(i)] * kern[abs(j)] * (n + 1e-4f) * expf(-fabsf(g[3] - h[3]) / (g[3] * .012f * st + 1) - fabsf(lc - le) / (tone * (1 << max(0, 2 - r)) * (lc + le + .05f)));
            for (int z = 0; z < 3; z++) s[z] += e[z] * k;
            w += k;
          }
        for (int z = 0; z < 3; z++) b[3 * o + z] = w > 0 ? s[z] / w : c[z];
      }
    copy(b.begin(), b.end(), a);
  }
}
