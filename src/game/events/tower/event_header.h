#pragma once
#include "engine/canvas/text.h"
#include "game/core/types/flow_types.h"
#include "game/menu/menu_event_button.h"

namespace game {

class UIEventCardsView;
class UITimerWidget;

// At the top of the hub's menu: how long the event still runs, which tower this is, and the cards left to
// play.
class UIEventHeader final : public MenuEventHeader {
public:
    static constexpr game::EventType EventType = game::EventType::Tesla;
    static inline Ref<UIEventHeader> instance;

    Ref<UITimerWidget> eventTimer;
    Ref<Text> towerNumber;
    Ref<UIEventCardsView> cardsView;

    void Build() override;
    void SetTowerNumber(int number);  // from 0

    void OnCreated() override { instance = this; }
    void OnStarted() override;
};

}  // namespace game
