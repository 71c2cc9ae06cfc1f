#pragma once
#include <initializer_list>

#include "engine/render/mesh.h"
#include "engine/scene/component.h"
#include "game/base/shared_values.h"
#include "game/spare/parts/slots.h"

namespace game {

// Makes the mesh of its own object, flat in the plane of X and Y. Angles are in degrees from +X towards +Y.
// Round meshes face a viewer who sees +X to the right. A circle's last point is its first one again, so it
// has one side fewer than `points`.
class MeshGenerator : public Component {
public:
    void GenerateMesh();  // makes the mesh anew

    void OnStarted() override { GenerateMesh(); }

protected:
    virtual void ConstructMesh() = 0;  // calls the functions below

    // Either all corners of a mesh have texture coordinates (`uvs`), or none has.
    void AddTriangle(Vec3 a, Vec3 b, Vec3 c, std::initializer_list<Vec2> uvs = {});
    void AddQuad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, std::initializer_list<Vec2> uvs = {});
    // The first corner is the middle of the fan.
    void AddTriangleFan(Vec3 corner, std::initializer_list<Vec2> uvs = {});
    // Adds a pair of corners to the strip.
    void AddQuadStrip(Vec3 a, Vec3 b, std::initializer_list<Vec2> uvs = {});

    void GenerateCircle(float radius, int points) { GenerateCircleSector(radius, 0, 360, points); }
    void GenerateCircleSector(float radius, float from, float to, int points);
    void GenerateRing(float inner, float outer, int points) {
        GenerateRingSector(inner, outer, 0, 360, points);
    }
    void GenerateRingSector(float inner, float outer, float from, float to, int points);
    // The middle of the texture lies on the inner rim, and a circle around it on the outer rim.
    void GenerateRingSectorUV(float inner, float outer, float from, float to, int points);

private:
    void AddUVs(std::initializer_list<Vec2> uvs) { mesh_.uvs.insert(mesh_.uvs.end(), uvs); }

    Mesh mesh_;
};

// A ring that fills clockwise.
class ProgressBarMesh final : public MeshGenerator, public ISlotOwner {
public:
    float R0 = 0.5f, R1 = 1;  // inner and outer radius
    FloatReference value;     // from 0 to 1

    void VisitSlots(const SlotVisitor& visit) override { visit(value); }
    void OnLateFrame() override;

protected:
    void ConstructMesh() override;

private:
    float shown_ = 0;
};

}  // namespace game
