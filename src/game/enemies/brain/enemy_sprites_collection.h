#pragma once
#include <memory>

namespace engine {
struct Sprite;
}

namespace game {

class EnemyFSM;

// The faces of the enemies, by their ids.
struct EnemySpritesCollection {
    // Somebody without a face of his own, or nobody, looks like an ordinary guard.
    static std::shared_ptr<engine::Sprite> GetEnemySprite(const EnemyFSM* target, bool big);
};

}  // namespace game
