#pragma once
#include "game/events/framework/live_event.h"

namespace game {

// The tower event: the player goes from the main menu into a hub, and from there up a tower, floor by floor.
class TowerEvent : public LiveEvent {
public:
    TowerEvent() : LiveEvent(EventType::Tesla) {}

    Look GetLook() const override;
    MusicType Music() const override;
    std::vector<std::type_index> FirstScreens() const override;
    std::shared_ptr<const EventConfig> Config() const override;
    const IEventSettings& Settings() const override;
    IEventState& State() const override;
    IEventFlowState& FlowState() const override;
    bool HasCards() const override;

    void SetUp() override;
    void AddController(SceneObject& game) const override;
    void AddFlow(SceneObject& flow) const override;
    IEventController& Controller() const override;
    void Exit() override;
    void Refresh(bool running) override;
    void HandOver() override;
    void Reset() override;

    int LevelIndex() const override;
    GameModeType LevelMode() const override;
    std::string LevelScene() const override;
    std::vector<std::pair<const char*, int>> OwnNumbers() const override;

    void Open() override;
    void LeaveLevel() override;

protected:
    void TryAgain() override;
};

}  // namespace game
