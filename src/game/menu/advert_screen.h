#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/base/game.h"

namespace game {

struct Advert;
class UIButton;

// Stands in for the publisher's adverts. The game is paused behind them. The player can close one at any
// time; only one watched to the end earns its reward.
class AdvertScreen final : public Component {
public:
    float duration = 5;  // real seconds
    Ref<Image> progress;
    Ref<Text> message;
    Ref<UIButton> closeButton;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void OnAdvertShown(const Advert& advert);
    void OnClosed();
    void Refresh();
    bool Watched() const { return watched_ >= duration; }

    bool showing_ = false;
    bool rewarded_ = false;
    float watched_ = 0;  // seconds
};

}  // namespace game
