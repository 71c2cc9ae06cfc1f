#include "game/menu/save_notice.h"

#include <fstream>

#include "support/played_game.h"

using namespace game;

using SaveNoticeTest = PlayedGame;

TEST_F(SaveNoticeTest, ADamagedSaveIsToldOnceAndTheGameGoesOn) {
    ExpectErrors();
    const TemporaryFolder folder;
    std::ofstream(folder.Path() / "saves.db") << "no database at all";
    KeyValueStore::Shared().Open(folder.Path() / "saves.db");
    Start();
    ASSERT_TRUE(PassUntil([] { return InLevel() && UISystem::IsOpened<UISaveNotice>(); }, 20));
    Pass(1);
    EXPECT_NE(UISystem::Get<UISaveNotice>().message->text.find("damaged"), std::string::npos);
    Tap(UISystem::Get<UISaveNotice>().closeButton->Object());
    EXPECT_TRUE(PlayLevel());
    EXPECT_FALSE(UISystem::IsOpened<UISaveNotice>());
}
