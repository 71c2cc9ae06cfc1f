#pragma once
#include <array>

#include "engine/math/math.h"

namespace engine {

class Camera;

// What a camera sees at one moment, in the terms of the graphics card.
struct CameraView {
    CameraView() = default;
    // `place`: the camera's matrix, perhaps between two ticks. A picture for a texture is turned upside down.
    CameraView(const Camera& camera, const Mat4& place, bool upsideDown);

    Vec3 position{0}, right = kRight, up = kUp, forward = kForward;
    Mat4 viewProjection{1};
    bool upsideDown = false;
    bool orthographic = false;
    std::array<Vec4, 6> edges;        // planes, their normals pointing inwards
    std::array<Vec3, 4> nearCorners;  // in the world
    std::array<Vec3, 4> farCorners;

    // The direction of the sunlight, with the length of the longest shadow; zero without shadows. An object
    // that is not in view may still throw its shadow into it.
    Vec3 shadowWay{0};
    bool Sees(Vec3 middle, float radius, bool castsShadow) const;
};

// The part of the world that has shadow and shade, around what the camera sees. It moves in steps of a pixel
// of the maps, so that edges of shadows do not crawl when the camera moves.
struct ShadowArea {
    // `lowest`: height of the lowest ground in view.
    ShadowArea(const CameraView& view, Vec3 lightDirection, float lowest, int shadowPixels, int heightPixels);

    Mat4 shadowProjection{1};  // world to the shadow map's clip space
    float depthScale = 1;      // width of the shadow map's space, divided by its depth
    Mat4 heightProjection{1};  // world to clip space of the height map, seen from straight above
    Vec2 heightCorner{0};      // x and z of the height map's lower left corner
    float heightSize = 1;      // length of that map's side, in metres
    float lowest = 0;
    static constexpr float kHeightRange = 4;  // metres above `lowest` that the map of heights tells apart
};

}  // namespace engine
