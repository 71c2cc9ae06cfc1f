#pragma once
#include "game/base/singletons.h"

namespace game {

// Covers the screen and swallows all touches while something runs that must not be interrupted. It is a
// switch: one Hide() ends it, however often Show() was called.
class UIBlocker final : public SingletonMono<UIBlocker> {
public:
    static void Show();
    static void Hide();
    static bool IsBlocking();

    // Blocks as long as it lives. In a routine that may be stopped halfway, use this one:
    //     const UIBlocker::Hold hold;
    class Hold {
    public:
        Hold();
        ~Hold() { Release(); }
        Hold(const Hold&) = delete;
        Hold& operator=(const Hold&) = delete;
        void Release();  // ends the blocking early

    private:
        int turn_;
    };

private:
    static inline int turn_ = 0;  // grows with every Show, so that a Hold doesn't end a later Show
};

}  // namespace game
