// What a ray meets, as Embree finds it.
#pragma once
#include <vector>

#include "vectors.h"

#if __has_include(<embree4/rtcore.h>)
#include <embree4/rtcore.h>
#else  // Debian 12: every call wants a context
#include <embree3/rtcore.h>

inline void rtcIntersect1(RTCScene scene, RTCRayHit* ray) {
    RTCIntersectContext context;
    rtcInitIntersectContext(&context);
    rtcIntersect1(scene, &context, ray);
}

inline void rtcOccluded1(RTCScene scene, RTCRay* ray) {
    RTCIntersectContext context;
    rtcInitIntersectContext(&context);
    rtcOccluded1(scene, &context, ray);
}
#endif

struct Triangles {
    const Vec* places;  // of the corners; so many bytes from one to the next
    size_t stride;
    int placeCount;
    const int (*corners)[3];
    int count;
};

inline RTCRay Ray(Vec from, Vec towards, float nearest, float farthest) {
    return {from.x, from.y, from.z, nearest, towards.x, towards.y, towards.z, 0, farthest, ~0u, 0, 0};
}

// Some of the triangles: those that belong(number).
class Target {
  public:
    template <class Belongs>
    Target(RTCDevice device, const Triangles& all, Belongs belongs) : _scene(rtcNewScene(device)) {
        for (int i = 0; i < all.count; i++)
            if (belongs(i)) _triangles.push_back(i);
        if (!_triangles.empty()) Attach(device, all);
        rtcCommitScene(_scene);
    }
    Target(const Target&) = delete;
    ~Target() { rtcReleaseScene(_scene); }

    // The number of the triangle that the ray meets, or -1.
    int Meet(RTCRayHit& ray) const {
        rtcIntersect1(_scene, &ray);
        return ray.hit.geomID == RTC_INVALID_GEOMETRY_ID ? -1 : _triangles[ray.hit.primID];
    }

    bool Blocks(RTCRay ray) const {
        rtcOccluded1(_scene, &ray);
        return ray.tfar < 0;
    }

  private:
    void Attach(RTCDevice device, const Triangles& all) {
        RTCGeometry part = rtcNewGeometry(device, RTC_GEOMETRY_TYPE_TRIANGLE);
        auto* places = (Vec*)rtcSetNewGeometryBuffer(part, RTC_BUFFER_TYPE_VERTEX, 0, RTC_FORMAT_FLOAT3, sizeof(Vec),
                                                     all.placeCount);
        for (int i = 0; i < all.placeCount; i++) places[i] = *(const Vec*)((const char*)all.places + i * all.stride);
        auto* corners = (int*)rtcSetNewGeometryBuffer(part, RTC_BUFFER_TYPE_INDEX, 0, RTC_FORMAT_UINT3, 3 * sizeof(int),
                                                      _triangles.size());
        for (int triangle : _triangles) corners = std::copy_n(all.corners[triangle], 3, corners);
        rtcCommitGeometry(part);
        rtcAttachGeometry(_scene, part);
        rtcReleaseGeometry(part);
    }

    RTCScene _scene;
    std::vector<int> _triangles;
};
