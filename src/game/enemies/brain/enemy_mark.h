#pragma once
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class SpriteRenderer;
struct Sprite;
}  // namespace engine

namespace game {

enum class EnemyAlertMarkType { Question, Exclamation };

// The sign over an enemy's head: he heard something, or he is alarmed.
class EnemyMark final : public Component {
public:
    Ref<SpriteRenderer> alertRenderer;  // on an object of its own
    std::shared_ptr<Sprite> questionSprite, exclamationSprite;
    Color questionColor = kWhite, exclamationColor = kWhite;

    void ShowAlert(EnemyAlertMarkType type);
    void HideAlert();
    void SetAlertMarkActive(bool active);  // without an animation
    bool Shown() const;

    void OnCreated() override;

private:
    Vec3 rendererScaleBackup_{1};
};

}  // namespace game
