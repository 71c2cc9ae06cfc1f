#pragma once
#include <cstdint>
#include <vector>

#include "engine/math/math.h"

namespace engine {

class Collider;
class Scene;
class SceneObject;
struct Collision;

// Who touches whom, from step to step, and tells the components on both sides.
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
        bool told = false;  // that they met
        bool over = false;  // one of the two is gone
        // The next contact of each of the two, in the list.
        int nextOfFirst = -1, nextOfSecond = -1;
    };

    // Of one step: first everything that touches, then Tell.
    void Add(const Contact& contact);
    void Tell();

    bool AreTouching(const Collider& a, const Collider& b) const;
    // The collider leaves the world: whoever touched it hears so at once.
    void Remove(Collider& collider);
    // Everything in the scene goes: nobody needs to hear of it.
    void Forget(const Scene& scene);

private:
    enum class Moment { Enter, Stay, Exit };
    static void TellBoth(Contact& contact, Moment moment);
    static void TellSide(Collider& side, Collider& other, const Collision* collision, Moment moment);
    static void TellObject(SceneObject& object, Collider& other, const Collision* collision, Moment moment);
    static void Finish(Contact& contact);
    void Link();

    std::vector<Contact> contacts_;  // sorted by key, as all of these
    std::vector<Contact> next_;
    std::vector<Contact> ended_;
    uint32_t step_ = 0;
};

}  // namespace engine
