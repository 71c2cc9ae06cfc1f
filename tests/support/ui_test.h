#pragma once
#include "engine/store/key_value_store.h"
#include "game/core/publisher/pellum.h"
#include "game/core/save/game_state_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "support/canvas_test.h"
#include "templates/widgets/canvases.h"

// A canvas under a finger, in the game of a new player. Adverts are watched or closed as the test says.
class UiTest : public CanvasTest {
protected:
    UiTest() {
        engine::KeyValueStore::Shared().Close();
        world.Persistent().Create("saved state").AddComponent<game::GameStateManager>();
        Create("wallet").AddComponent<game::CurrencyManager>();
    }
    ~UiTest() override {
        game::Pellum::CloseAdvert(false);
        game::Pellum::EventAdvertShown.Clear();
        engine::KeyValueStore::Shared().Close();
    }

    engine::RectTransform& AddPlace(engine::Vec2 middle, engine::Vec2 size = {200, 100}) {
        return AddRect(canvas, "place").SetAnchors({0, 0}).SetSizeDelta(size).SetAnchoredPosition(middle);
    }
    static void ThereAreAdverts() {
        game::Pellum::EventAdvertShown.Add(nullptr, [](const game::Advert&) {});
    }
    static game::CurrencyManager& Wallet() { return *game::CurrencyManager::instance; }
};
