#pragma once
#include <map>
#include <string>

#include "game/base/singletons.h"

namespace game {

// Named marks in the level that stay until they are moved or removed; they can be added, and are drawn, only
// while the engine's DebugLines are on.
class GizmosHelper final : public SingletonMono<GizmosHelper> {
public:
    static void AddWireSphere(const std::string& name, Vec3 pos, float radius, Color color);
    static void AddWireCube(const std::string& name, Vec3 pos, float radius, Color color);
    static void AddRay(const std::string& name, Vec3 startPos, Vec3 direction, Color color);
    static void RemoveWireSphere(const std::string& name);
    static void RemoveWireCube(const std::string& name);
    static void RemoveRay(const std::string& name);
    static void ClearWireSpheres();
    static void ClearWireCubes();
    static void ClearRays();
    static void ClearAll();

    void OnLateFrame() override;

private:
    struct Shape {
        Vec3 place{0}, size{0};  // the `size` of a ray is its direction
        Color color;
    };
    using Shapes = std::map<std::string, Shape>;
    static void Add(Shapes GizmosHelper::* shapes, const std::string& name, const Shape& shape);
    static void Remove(Shapes GizmosHelper::* shapes, const std::string& name);
    static void Clear(Shapes GizmosHelper::* shapes);

    Shapes wireSpheres_, wireCubes_, rays_;
};

}  // namespace game
