#include "game/base/time_manager.h"

#include "engine/core/log.h"
#include "engine/core/time.h"

namespace game {

// Goes by index, as listeners may change the list: a listener that is added meanwhile is called, too. When
// one removes itself, the next one is left out this time.
template <typename Interface>
void TimeManager::Call(List<Interface>& list, void (Interface::*step)(float)) {
    std::erase_if(list, [](const Entry<Interface>& entry) { return !entry.owner; });
    for (size_t i = 0; i < list.size(); ++i) {
        const Entry<Interface> entry = list[i];
        if (!entry.owner) continue;
        Guarded([&] { (entry.listener->*step)(Time::Delta()); },
                [&] { return TypeName(typeid(*entry.owner)) + " as a listener of the tick"; });
    }
}

void TimeManager::OnFrame() { Call(frame_, &IUpdateListener::OnUpdate); }
void TimeManager::OnPhysicsStep() { Call(fixed_, &IFixedUpdateListener::OnFixedUpdate); }
void TimeManager::OnLateFrame() { Call(late_, &ILateUpdateListener::OnLateUpdate); }

}  // namespace game
