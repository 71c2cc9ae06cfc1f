#pragma once

namespace game {

// Loot, as those who drop it know it.
class ICollectable {
public:
    virtual void SetAmount(int amount) = 0;  // 0: it only looks like something

protected:
    ~ICollectable() = default;
};

}  // namespace game
