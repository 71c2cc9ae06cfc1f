#include "game/level/flow/teleport_on_end_node.h"

#include "engine/render/effects/particle_system.h"
#include "game/core/sound/audio_manager.h"
#include "game/level/flow/level_end_node.h"

namespace game {

void TeleportOnEndNode::OnStarted() {
    GetComponent<LevelEndNode>()->EventUnitEntered.Add<&TeleportOnEndNode::OnUnitEntered>(this);
}

void TeleportOnEndNode::OnUnitEntered(IEnterEndNode& unit) {
    IEnterEndNode::Append(unit.EventEntered, [this, &unit] { Vanish(unit); });
}

void TeleportOnEndNode::Vanish(IEnterEndNode& unit) {
    AudioManager::PlayAtPosition(onExit, Object().Position());
    endEffect->Object().SetParent(nullptr);
    endEffect->Object().SetPosition(unit.Transform().Position());
    endEffect->Play();
    SingletonTimer::AddTimer(disappearOnEndDelay, this, [this, leaving = InterfaceRef(&unit)] {
        if (leaving) {
            moneyDrop.DropMoney(leaving->Transform().Position());
            leaving->Disappear();
        }
        endEffect->Stop();
    });
}

}  // namespace game
