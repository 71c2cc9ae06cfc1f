#pragma once
#include <cstdint>
#include <vector>

namespace engine {

class AimSolver;
class Animator;
class World;

// Runs all animators, and after the late callbacks all aim solvers.
class AnimationSystem {
public:
    explicit AnimationSystem(World& world);

private:
    friend class AimSolver;
    friend class Animator;

    // Members may come and go while the list runs.
    template <typename T>
    class List {
    public:
        void Add(T& member) {
            if (member.place_ >= 0) return;
            member.place_ = static_cast<int32_t>(members_.size());
            members_.push_back(&member);
        }
        void Remove(T& member) {
            if (member.place_ < 0) return;
            members_[member.place_] = nullptr;
            member.place_ = -1;
            gaps_ = true;
        }
        template <typename Call>
        void Run(Call call);

    private:
        std::vector<T*> members_;
        bool gaps_ = false;
    };

    List<Animator> animators_;
    List<AimSolver> aimSolvers_;
};

}  // namespace engine
