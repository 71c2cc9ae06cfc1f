#pragma once
#include <cstdint>
#include <vector>

#include "engine/math/math.h"

namespace engine {

class Collider;
class Scene;
class SceneObject;
struct Collision;

// Keeps which colliders touch each other, from step to step, and tells the components on both sides.
class ContactList {
public:
    struct Contact {
        Collider* first = nullptr;  // came to the world before the second
        Collider* second = nullptr;
        bool trigger = false;
        bool awake = true;
        Vec3 point{0};
        Vec3 normal{0};  // out of the second, towards the first
        float depth = 0;
        float impulse = 0;  // on the first along the normal, newton seconds
        Vec3 velocity{0};   // of the second relative to the first, before they met

        uint64_t key = 0;
        bool told = false;  // the components know that the two met
        bool over = false;  // the two no longer touch, or one was removed
        // The index of the next contact of each collider, -1 for none.
        int nextOfFirst = -1, nextOfSecond = -1;
    };

    // In each step Add is called for everything that touches, then Tell.
    void Add(const Contact& contact);
    void Tell();

    bool AreTouching(const Collider& a, const Collider& b) const;
    // Removes a collider that leaves the world. The exit callbacks of its contacts run at once.
    void Remove(Collider& collider);
    // Drops the contacts of a scene that is being unloaded, without any exit callbacks.
    void Forget(const Scene& scene);

private:
    enum class Moment { Enter, Stay, Exit };
    static void TellBoth(Contact& contact, Moment moment);
    static void TellSide(Collider& side, Collider& other, const Collision* collision, Moment moment);
    static void TellObject(SceneObject& object, Collider& other, const Collision* collision, Moment moment);
    static void Finish(Contact& contact);
    void Link();

    std::vector<Contact> contacts_;  // of the last step, sorted by key
    std::vector<Contact> next_;
    std::vector<Contact> ended_;
    uint32_t step_ = 0;
};

}  // namespace engine
