#include "game/core/publisher/zub_wrapper.h"

#include <gtest/gtest.h>

#include "engine/data/files.h"
#include "support/saved_game.h"
#include "support/temporary_folder.h"

using namespace game;

namespace {
class Publisher : public SavedGameTest {
protected:
    Publisher() {
        SetPlayerFolder(folder.Path());
        Pellum::init();
    }
    ~Publisher() override {
        Pellum::EventAdvertShown.Clear();
        Pellum::config.interstitials = false;
        SetPlayerFolder("");
    }

    // What was reported since the last call, without the time, such as "trackLevelStarted[5]".
    std::vector<std::string> Reported() {
        std::vector<std::string> reports;
        std::istringstream lines(ReadFile(folder / "analytics.log").substr(read_));
        for (std::string line; std::getline(lines, line); read_ += line.size() + 1) {
            const auto json = nlohmann::json::parse(line);
            reports.push_back(json["what"].get<std::string>() + json["values"].dump());
        }
        return reports;
    }
    // From now on the player watches every advert to the end, or closes it.
    void LetPlayer(bool watch) {
        Pellum::EventAdvertShown.Clear();
        Pellum::EventAdvertShown.Add(nullptr, [=](const Advert&) { Pellum::CloseAdvert(watch); });
    }

    TemporaryFolder folder;

private:
    size_t read_ = 0;
};
using Lines = std::vector<std::string>;
}  // namespace

TEST_F(Publisher, EventsAreReportedNumbersFirst) {
    ZubWrapper::TrackEvent("plain");
    ZubWrapper::TrackEvent("mixed", "first", 1, "second", 2);
    ZubWrapper::TrackEvent("dictionary", ZubWrapper::CustomData{{"key", "value"}});
    ZubWrapper::TrackLevelCompleted(4, 12, "contract");
    ZubWrapper::TrackItem("weapon_ak47", 2, ZubSourceType::HardCurrency, {{"slot", "1"}});
    EXPECT_EQ(Reported(), (Lines{R"(trackEvent["plain",[]])", R"(trackEvent["mixed",[1,2,"first","second"]])",
                                 R"(trackLevelCompleted["contract",4,12])",
                                 R"(trackItem["weapon_ak47",2,4,{"slot":"1"}])"}));
}

TEST_F(Publisher, ALevelIsReportedOnceUntilOneIsFailed) {
    LevelEventWrapper::TrackLevelStarted(5);
    LevelEventWrapper::TrackLevelStarted(5);
    LevelEventWrapper::TrackLevelStarted(3);
    LevelEventWrapper::TrackLevelCompleted(5, 20, "contract");
    LevelEventWrapper::TrackLevelCompleted(5, 20);
    LevelEventWrapper::ResetTrackLevel();
    LevelEventWrapper::TrackLevelStarted(3);
    EXPECT_EQ(Reported(), (Lines{"trackLevelStarted[5]", R"(trackLevelCompleted["contract",5,20])",
                                 "trackLevelStarted[3]"}));
}

TEST_F(Publisher, ARewardedAdvertTellsOnceWhetherItWasWatched) {
    std::vector<bool> answers;
    const auto ask = [&] {
        ZubWrapper::ShowRewarded("place", [&](bool watched) { answers.push_back(watched); });
    };
    EXPECT_FALSE(ZubWrapper::IsRewardedAvailable("place")) << "nobody can show it";
    ask();
    LetPlayer(true);
    EXPECT_TRUE(ZubWrapper::IsRewardedAvailable("place"));
    ask();
    LetPlayer(false);
    ask();
    Pellum::CloseAdvert(true);  // no advert is open any more
    EXPECT_EQ(answers, (std::vector<bool>{false, true, false}));
}

TEST_F(Publisher, AnInterstitialNeverHoldsTheGameUp) {
    int closed = 0;
    const auto show = [&] { ZubWrapper::ShowInterstitial("end", [&] { ++closed; }); };
    LetPlayer(true);
    show();
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(State().ShownInterstitialCount.Value(), 0) << "this build has none";
    Pellum::config.interstitials = true;
    show();
    EXPECT_EQ(closed, 2);
    EXPECT_EQ(State().ShownInterstitialCount.Value(), 1);
}

TEST_F(Publisher, TheGameRunsWithoutAFolderOfThePlayer) {
    SetPlayerFolder("");
    Pellum::init();
    ZubWrapper::TrackEvent("lost");
    EXPECT_TRUE(Pellum::isInitialized);
}
