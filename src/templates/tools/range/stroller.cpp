#include "templates/tools/range/stroller.h"

#include "engine/animation/animator.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/scene/scene_object.h"

namespace game {

void Stroller::OnStarted() {
    if (!way.empty()) StartRoutine(Stroll());
}

Routine Stroller::Stroll() {
    constexpr float kThere = 0.1f;  // metres from a point at which it counts as reached
    NavigationAgent& agent = *GetComponent<NavigationAgent>();
    Animator& animator = *GetComponent<Animator>();
    for (size_t next = 0;; next = (next + 1) % way.size()) {
        animator.SetBool("Walking", agent.SetDestination(way[next]));
        co_await Until([&] { return agent.RemainingDistance() < kThere; });
        animator.SetBool("Walking", false);
        co_await Seconds(rest);
    }
}

}  // namespace game
