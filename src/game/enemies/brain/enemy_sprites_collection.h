#pragma once
#include <memory>

namespace engine {
struct Sprite;
}

namespace game {

class EnemyFSM;

// The pictures of the enemies' faces.
struct EnemySpritesCollection {
    // An enemy without a picture of his own, or null, gets the face of an ordinary guard.
    static std::shared_ptr<engine::Sprite> GetEnemySprite(const EnemyFSM* target, bool big);
};

}  // namespace game
