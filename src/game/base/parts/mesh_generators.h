#pragma once
#include "engine/render/mesh.h"
#include "engine/scene/component.h"
#include "game/base/shared_values.h"

namespace game {

// Makes the mesh of its own object, flat in the plane of X and Y. Angles are in degrees from +X towards +Y.
class MeshGenerator : public Component {
public:
    void GenerateMesh();  // anew

    void OnStarted() override { GenerateMesh(); }

protected:
    virtual void ConstructMesh() = 0;  // with the steps below

    void AddTriangle(Vec3 a, Vec3 b, Vec3 c) { mesh_.AddTriangle(a, b, c); }
    void AddQuad(Vec3 a, Vec3 b, Vec3 c, Vec3 d) { mesh_.AddQuad(a, b, c, d); }
    void AddTriangleFan(Vec3 corner);   // the first is the middle of all
    void AddQuadStrip(Vec3 a, Vec3 b);  // one more pair

    void GenerateCircle(float radius, int sides) { GenerateCircleSector(radius, 0, 360, sides); }
    void GenerateCircleSector(float radius, float from, float to, int sides);
    void GenerateRing(float inner, float outer, int sides) {
        GenerateRingSector(inner, outer, 0, 360, sides);
    }
    // The texture's inner circle lies on the ring.
    void GenerateRingSector(float inner, float outer, float from, float to, int sides);

private:
    Mesh mesh_;
};

// A ring that fills clockwise.
class ProgressBarMesh final : public MeshGenerator {
public:
    float R0 = 0.5f, R1 = 1;  // inner and outer radius
    FloatReference value;     // from 0 to 1

    void OnLateFrame() override;

protected:
    void ConstructMesh() override;

private:
    float shown_ = 0;
};

}  // namespace game
