#include "engine/animation/animation_system.h"

#include "engine/animation/aim_solver.h"
#include "engine/animation/animator.h"
#include "engine/scene/world.h"

namespace engine {

template <typename T>
template <typename Call>
void AnimationSystem::List<T>::Run(Call call) {
    if (gaps_) {
        gaps_ = false;
        std::erase(members_, nullptr);
        for (size_t i = 0; i < members_.size(); ++i) members_[i]->place_ = static_cast<int32_t>(i);
    }
    const size_t count = members_.size();
    for (size_t i = 0; i < count; ++i)
        if (T* member = members_[i]) Guarded([&] { call(*member); }, [&] { return TypeName(typeid(T)); });
}

AnimationSystem::AnimationSystem(World& world) {
    world.At(Phase::Animation, [this] { animators_.Run([](Animator& a) { a.Update(Time::Delta()); }); });
    world.At(Phase::Aim, [this] { aimSolvers_.Run([](AimSolver& a) { a.Solve(Time::Delta()); }); });
}

}  // namespace engine
