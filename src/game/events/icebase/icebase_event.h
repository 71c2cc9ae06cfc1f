#pragma once
#include "game/events/framework/live_event.h"

namespace game {

// The frozen base: a chain of levels, played one by one from a map.
class IceBaseEvent final : public LiveEvent {
public:
    IceBaseEvent() : LiveEvent(EventType::IceBase) {}

    Look GetLook() const override;
    MusicType Music() const override;
    std::vector<std::type_index> FirstScreens() const override;
    std::shared_ptr<const EventConfig> Config() const override;
    const IEventSettings& Settings() const override;
    IEventState& State() const override;
    IEventFlowState& FlowState() const override;

    void SetUp() override;
    void AddController(SceneObject& game) const override;
    void AddFlow(SceneObject& flow) const override;
    IEventController& Controller() const override;
    void Refresh(bool running) override;
    void HandOver() override;
    void Reset() override;

    int LevelIndex() const override;
    GameModeType LevelMode() const override;
    std::string LevelScene() const override;

    void Open() override;
    void LeaveLevel() override;

protected:
    void TryAgain() override;
};

}  // namespace game
