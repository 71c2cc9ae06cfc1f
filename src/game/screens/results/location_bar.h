#pragma once
#include <memory>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// The sign of one contract in the bar of its location.
class UILocationBarNode final : public Component {
public:
    enum class State { Empty = 0, Completed = 1, ToComplete = 2 };  // ToComplete: the tick drops in

    Ref<Image> backImage, tickImage;
    std::shared_ptr<Sprite> backCompleted, backEmpty;

    void SetScale(float scale);
    void SetState(State state);
    Vec2 GetAnchoredPosition() const;  // world position
};

// The contracts of a location, between its picture and that of the next one.
class UILocationBar final : public Component {
public:
    const Template* locationBarNode = nullptr;
    Ref<Image> leftLocImage, rightLocImage;

    void Init(std::shared_ptr<Sprite> left, std::shared_ptr<Sprite> right, int filled, int full);
    void Clear();
    void FillNext();
    // World positions.
    Vec2 GetNextBarNodePos() const;
    Vec2 GetNextLocationPos() const;
    std::shared_ptr<Sprite> GetNextLocationSprite() const { return rightLocImage->sprite; }
    void FadeNextLocation(float time);

private:
    std::vector<Ref<UILocationBarNode>> nodes_;
    int lastFull_ = -1;
};

}  // namespace game
