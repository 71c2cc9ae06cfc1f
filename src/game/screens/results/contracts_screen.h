#pragma once
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/screens/results/contract_card_builder.h"
#include "game/widgets/button.h"

namespace game {

class UILocationBar;

// Shown after a contract: the contract is crossed out, its money flies to the counter, its card into the bar
// of the location, and the next target lights up. With a location's last contract the next location opens.
//
//     screen.Build();        // grants the money, as soon as the contract is won
//     screen.Appear(false);  // after the boss's chests; raises EventClose when the player goes on
class UIBossContractsScreen final : public SingletonMono<UIBossContractsScreen> {
public:
    // Raised before the next location's contracts are shown. The saved progress is at that location
    // already, and a listener has to load it.
    static inline Event<> EventLocationChanging;
    Event<> EventClose;

    Vec2 cardsShift{0};  // canvas units from the first card to the last, divided by the number of cards
    Ref<Image> shadeImage, ninjaImage;
    Ref<Text> targetText, eliminatedText;
    Ref<UILocationBar> locationProgressBar;
    Ref<RectTransform> cardCenter;
    Ref<RectTransform> newLocationRT;
    Ref<Image> newLocation;
    Ref<UIButton> goButton;
    Ref<Text> locationUnlocked;
    Ref<Image> rays;
    UIContractCardBuilder cardBuilder;

    void Build();
    void Appear(bool nextStage);
    void Continue();  // called by goButton

    void OnStarted() override;

private:
    void SetToDefault(bool nextStage);
    void Init();
    Routine AppearRoutine(bool nextStage);
    Routine ShowHeader();
    Routine DealCards(bool nextStage);
    Routine FinishFirstContract();
    Routine OpenNextLocation();
    void ReadLocation();
    Vec2 PlaceInRow(int card, int cards) const;

    int wonContract_ = -1, paidMoney_ = 0;
    // The location's contracts: all, those before the current one, and the rest with the current one.
    int packsLength_ = 0, packsPassed_ = 0, packsInStack_ = 0;
    bool needsRefill_ = false;                // the location's last contract is done
    std::vector<Ref<UIContractCard>> cards_;  // of the finished contract and those after it
    float shadeAlpha_ = 0;                    // the shade's alpha at rest
};

}  // namespace game
