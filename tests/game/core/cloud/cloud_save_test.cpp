#include <gtest/gtest.h>

#include <fstream>
#include <thread>

#include "engine/data/files.h"
#include "engine/data/record.h"
#include "game/base/game_update_service.h"
#include "game/core/cloud/cloud_folder.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/cloud/cloud_worker.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/state_json.h"
#include "game/core/time/local_timer.h"
#include "game/core/types/hero_type.h"
#include "game/economy/economy_assets.h"
#include "support/saved_game.h"
#include "support/temporary_folder.h"

using namespace game;

namespace {
constexpr const char* kSummary = UserMetadata::kKey;
constexpr const char* kState = "user_gamestate";

// An account in memory, with the troubles that real ones have.
class Account : public CloudClient {
public:
    std::string Network() const override { return "memory"; }
    std::string SignIn() override {
        if (refuses) throw Error("nobody there");
        return "robin";
    }
    std::optional<CloudSession> Authenticate(const std::string& id) override {
        ++logins;
        while (hangs) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return CloudSession{.userId = id, .userName = "Robin", .expires = sessionEnd};
    }
    std::vector<Objects> Read(const CloudSession&) override {
        if (unreadable) throw Error("it cannot be read");
        return objects.empty() ? std::vector<Objects>() : std::vector{objects};
    }
    std::string BrokenCopy() const override { return broken; }
    void Write(const CloudSession&, const Objects& written) override {
        while (hangs) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        ++writes;
        objects = written;
    }

    Objects objects;
    std::string broken;
    std::atomic<bool> hangs = false;
    bool refuses = false, unreadable = false;
    Moment sessionEnd = Moment::max();
    int logins = 0, writes = 0;
};

class CloudSave : public SavedGameTest {
protected:
    CloudSave() {
        // Ticks pass faster than answers come, so each tick waits for them.
        CloudWorker::patience = std::chrono::seconds(5);
        CloudSaveManager::account = server;
        RemoteConfigInitter::CloudLogicMode = 2;
        saves = &world.Persistent().Create("cloud").AddComponent<CloudSaveManager>();
    }
    ~CloudSave() override {
        server->hangs = false;
        CloudWorker::patience = {};
        CloudSaveManager::account.reset();
        CloudSaveManager::EventDownloadEnded.Clear();
        RemoteConfigInitter::CloudLogicMode = 0;
    }

    void SetProgress(int contracts, int heroes) {
        State().CoreLoopFlowState.CurrentPackIndex.SetValue(contracts);
        int left = heroes - 1;  // the first hero is always there
        for (UnlockedHeroData& hero : State().HeroManagerState.UnlockedHeroes)
            hero.IsUnlocked.SetValue(left-- > 0);
    }
    std::pair<int, int> Progress() {
        UserMetadata summary;
        summary.Refresh();
        return {summary.ContractIndex, summary.HeroCount};
    }
    using Steps = std::map<std::string, int>;
    static inline const Steps kHere{{"here", 1}}, kThere{{"here", 1}, {"there", 1}};
    // What another computer would have uploaded after it had gone on with the game played here.
    CloudClient::Objects CopyOf(int contracts, int heroes, const Steps& steps = kThere) {
        const std::pair<int, int> before = Progress();
        SetProgress(contracts, heroes);
        UserMetadata summary;
        summary.Refresh();
        summary.Steps = steps;
        CloudClient::Objects copy{{kSummary, WriteRecord(summary)}, {kState, WriteStateJson(State())}};
        SetProgress(before.first, before.second);
        return copy;
    }
    void Play(int contracts, int heroes, const Steps& steps = kHere) {
        SetProgress(contracts, heroes);
        UserMetadata summary;
        summary.Steps = steps;
        summary.Progress = ProgressSum(State());
        summary.SaveLocal();
    }
    // Starts the game once more, until it has looked for a copy.
    void Check() {
        Destroy(saves->Object());
        world.Tick();
        saves = &world.Persistent().Create("cloud").AddComponent<CloudSaveManager>();
        const RoutineHandle check = saves->StartRoutine(saves->Init());
        for (int ticks = 0; check.Running(); ++ticks) {
            // Ten seconds for the sign-in and ten for the copy; ticks pass faster than a busy worker answers.
            ASSERT_LT(ticks, 21 * Time::kTicksPerSecond) << "the player waits for ever";
            world.Tick();
        }
    }
    void Win() {
        PrefsWrapperInt& money = State().CurrencyState.Currencies[0].Count;
        money.SetValue(money.Value() + 1);
    }
    void Upload() {
        saves->UploadSave();
        world.Tick(5);
    }

    std::shared_ptr<Account> server = std::make_shared<Account>();
    Ref<CloudSaveManager> saves;
};
using Pair = std::pair<int, int>;
}  // namespace

TEST_F(CloudSave, TheGameThatGrewOutOfTheOtherWins) {
    struct Case {
        const char* what;
        int mode;
        Pair here;
        Steps stepsHere;
        Pair copy;
        Steps stepsThere;
        Pair then;
        bool asked, uploads;
    };
    const Steps old;  // older versions of the game counted no steps
    const Case cases[]{
        {"nobody looks", 0, {6, 2}, kHere, {6, 3}, kThere, {6, 2}, false, false},
        {"the player is asked always", 1, {6, 2}, kHere, {6, 3}, kThere, {6, 2}, true, false},
        {"only the copy went on", 2, {6, 2}, kHere, {6, 3}, kThere, {6, 3}, false, true},
        {"it began anew there", 2, {6, 3}, kHere, {1, 1}, kThere, {1, 1}, false, true},
        {"only the game here went on", 2, {6, 2}, kThere, {7, 3}, kHere, {6, 2}, false, true},
        {"they are the same", 2, {6, 3}, kHere, {6, 3}, kHere, {6, 3}, false, true},
        {"both went on", 2, {6, 3}, {{"here", 2}}, {7, 4}, kThere, {6, 3}, true, false},
        {"both went on, from different games", 2, {7, 3}, kHere, {6, 3}, {{"there", 9}}, {7, 3}, true, false},
        {"nothing was played here yet", 2, {0, 1}, {{"here", 3}}, {6, 3}, kThere, {6, 3}, false, true},
        {"an old copy that got further", 2, {6, 3}, kHere, {5, 4}, old, {6, 3}, true, false},
        {"an old copy", 2, {6, 3}, kHere, {6, 3}, old, {6, 3}, false, true},
        {"an old game here", 2, {6, 3}, old, {6, 2}, kHere, {6, 3}, true, false},
        {"an old game here and an old copy", 2, {6, 3}, old, {6, 2}, old, {6, 3}, false, true},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        RemoteConfigInitter::CloudLogicMode = c.mode;
        server->objects = CopyOf(c.copy.first, c.copy.second, c.stepsThere);
        Play(c.here.first, c.here.second, c.stepsHere);
        Check();
        EXPECT_EQ(Progress(), c.then);
        EXPECT_EQ(saves->TakeQuestion(), c.asked);
        EXPECT_FALSE(saves->TakeQuestion()) << "once is enough";
        server->writes = 0;
        Win();
        Upload();
        EXPECT_EQ(server->writes, c.uploads);
    }
}

TEST_F(CloudSave, WhoTakesTurnsIsAskedOnlyWhenHeWentOnWithBoth) {
    const auto goOnElsewhere = [&] {
        auto summary = ReadRecord<UserMetadata>(server->objects[kSummary], "");
        ++summary.Steps["there"];
        const Pair there = {Progress().first + 1, Progress().second};
        server->objects = CopyOf(there.first, there.second, summary.Steps);
        return there;
    };
    Play(3, 2);
    for (int turn = 0; turn < 3; ++turn) {
        Check();
        Upload();
        State().CurrencyState.Currencies[0].Count.SetValue(500 + turn);
        world.QuitApplication();
        world.Tick(5);
        const std::string& copy = server->objects[kState];
        EXPECT_NE(copy.find(std::to_string(500 + turn)), std::string::npos)
            << "won since the last level began";
        const Pair there = goOnElsewhere();
        Check();
        EXPECT_FALSE(saves->TakeQuestion());
        EXPECT_EQ(Progress(), there);
    }
    Upload();
    const Pair there = goOnElsewhere();
    Check();
    EXPECT_FALSE(saves->TakeQuestion()) << "the game here was killed, but nothing had been played";
    EXPECT_EQ(Progress(), there);

    State().CurrencyState.Currencies[0].Count.SetValue(900);
    const Pair here = Progress();
    goOnElsewhere();
    Check();
    EXPECT_TRUE(saves->TakeQuestion());
    EXPECT_EQ(Progress(), here);
}

TEST_F(CloudSave, WhoCopiedHisGameByHandLosesNeither) {
    Play(3, 2);
    Check();
    Upload();
    const std::string copied = KeyValueStore::Shared().Get(kSummary, std::string());
    SetProgress(5, 2);
    world.QuitApplication();
    world.Tick(5);

    KeyValueStore::Shared().Set(kSummary, copied);
    SetProgress(4, 2);
    Check();
    EXPECT_TRUE(saves->TakeQuestion());
    EXPECT_EQ(Progress(), Pair(4, 2));
    saves->ChooseLocal();
    world.Tick(5);
    Check();
    EXPECT_FALSE(saves->TakeQuestion()) << "once is enough";
    EXPECT_EQ(Progress(), Pair(4, 2));
}

TEST_F(CloudSave, WhoPlayedNothingNewLeavesTheCopiesAlone) {
    Check();
    Upload();
    EXPECT_EQ(server->writes, 0) << "there is no game yet";
    Play(5, 2);
    Check();
    Upload();
    EXPECT_EQ(server->writes, 1);
    Upload();
    Check();
    world.QuitApplication();
    world.Tick(5);
    EXPECT_EQ(server->writes, 1);

    Play(5, 2, {{"here", 2}});
    server->objects = CopyOf(4, 2, {{"here", 1}});  // the last upload never arrived
    Check();
    Upload();
    EXPECT_EQ(server->writes, 2);
}

TEST_F(CloudSave, EachGameInTheFolderIsAskedAboutOnce) {
    Steps recent;
    for (int start = 1000; start < 1300; ++start) recent[std::to_string(start)] = 1;
    const TemporaryFolder folder;
    const auto put = [&](const std::string& name, int contracts, const Steps& steps) {
        std::ofstream(folder / name) << WriteRecord(CopyOf(contracts, 1, steps));
    };
    put("3.old.json", 22, {{"0007", 60}});  // played longer ago than the game here remembers
    put("4.left.json", 21, {{"0007", 59}});
    put("8.new.json", 4, {{"2000", 1}});
    put("9.known.json", 3, {{"1100", 1}});
    put("50.replaced.json", 7, {{"replaced50", 1}});
    CloudSaveManager::account = std::make_shared<CloudFolder>(folder.Path(), "here");
    Play(2, 1, recent);
    std::vector<int> asked;
    for (int start = 0; start < 6; ++start) {
        Check();
        if (saves->TakeQuestion()) {
            asked.push_back(saves->NakamaUserMetadata->ContractIndex);
            saves->ChooseLocal();
            world.Tick(5);
        }
        Win();
        Upload();
    }
    EXPECT_EQ(asked, (std::vector{7, 4, 22}));
    std::set<std::string> left;
    for (const auto& file : std::filesystem::directory_iterator(folder.Path()))
        left.insert(file.path().stem().extension());
    EXPECT_EQ(left, (std::set<std::string>{".here", ".replaced"})) << "what the player put there is his";
}

// The player's newest game lies beside another computer's, which is newer still.
TEST_F(CloudSave, WhoComesFromABackupIsAskedAboutWhatHePlayedSince) {
    const TemporaryFolder folder;
    std::ofstream(folder / "12.here.json") << WriteRecord(CopyOf(22, 1, {{"1000", 1}, {"1500", 9}}));
    std::ofstream(folder / "13.there.json") << WriteRecord(CopyOf(4, 1, {{"1000", 1}, {"1600", 1}}));
    CloudSaveManager::account = std::make_shared<CloudFolder>(folder.Path(), "here");
    Play(2, 1, {{"1000", 1}});
    Check();
    EXPECT_EQ(Progress().first, 4);
    Win();
    Upload();
    Check();
    EXPECT_TRUE(saves->TakeQuestion());
    EXPECT_EQ(saves->NakamaUserMetadata->ContractIndex, 22);
}

TEST_F(CloudSave, OnlyWhatThePlayerDidCountsAsProgress) {
    EconomyAssets::Shared();
    const auto unlock = [&](HeroType hero) {
        FindRecord<&UnlockedHeroData::Type>(State().HeroManagerState.UnlockedHeroes, hero)
            ->IsUnlocked.SetValue(true);
    };
    const int before = ProgressSum(State());
    unlock(HeroType::outfit_imposter);  // comes by itself, for missions that were won before
    State().MissionsManagerState.MissionTokens[0].SetValue(7);
    State().LevelEventWrapperState.LvlStartedPath.SetValue(7);
    EXPECT_EQ(ProgressSum(State()), before);

    std::set<int> sums{before};
    unlock(HeroType::outfit_agirl);
    sums.insert(ProgressSum(State()));
    State().CurrencyState.Currencies[0].Count.SetValue(11);
    sums.insert(ProgressSum(State()));
    State().CurrencyState.Currencies[0].Count.SetValue(10);
    State().CurrencyState.Currencies[1].Count.SetValue(1);
    sums.insert(ProgressSum(State()));
    State().CoreLoopFlowState.CurrentLevelIndex.SetValue(1);
    sums.insert(ProgressSum(State()));
    EXPECT_EQ(sums.size(), 5u);
}

TEST(UserMetadata, AGameIsKnownByItsLastStepLongAfterItsFirstOnesAreForgotten) {
    UserMetadata here, lately, longAgo;
    for (int start = 1000; start < 1700; ++start) {
        here.TakeStep(std::to_string(start));
        if (start == 1200) longAgo = here;
        if (start == 1500) lately = here;
    }
    EXPECT_LT(here.Steps.size(), 400u);
    EXPECT_TRUE(here.GrewOutOf(lately));
    EXPECT_FALSE(lately.GrewOutOf(here));
    EXPECT_FALSE(here.GrewOutOf(longAgo)) << "rather a question than a loss";
}

TEST_F(CloudSave, AGameThatWasLeftCanBeHadBack) {
    for (const bool keepsHis : {false, true}) {
        const TemporaryFolder folder;
        SetPlayerFolder(folder.Path());
        RemoteConfigInitter::CloudLogicMode = keepsHis ? 1 : 2;
        CloudSaveManager::account = server;
        Play(3, 2);
        server->objects = CopyOf(8, 4);
        Check();
        if (keepsHis) saves->ChooseLocal();
        world.Tick(5);
        ASSERT_EQ(Progress(), keepsHis ? Pair(3, 2) : Pair(8, 4));
        const std::filesystem::path left =
            std::filesystem::directory_iterator(folder / "replaced_games")->path();
        SetPlayerFolder("");

        const TemporaryFolder cloud;
        CloudFolder(cloud.Path(), "there").Write({}, server->objects);
        std::filesystem::copy(left, cloud / left.filename());
        CloudSaveManager::account = std::make_shared<CloudFolder>(cloud.Path(), "here");
        Check();
        EXPECT_TRUE(saves->TakeQuestion());
        saves->ChooseCloud();
        world.Tick(5);
        EXPECT_EQ(Progress(), keepsHis ? Pair(8, 4) : Pair(3, 2));
    }
}

TEST_F(CloudSave, WhereNoGameCanBePutAsideNoneIsReplaced) {
    const TemporaryFolder folder;
    std::ofstream(folder / "replaced_games") << "as good as a full disk";
    SetPlayerFolder(folder.Path());
    Play(3, 2);
    server->objects = CopyOf(8, 4);
    Check();
    SetPlayerFolder("");
    EXPECT_EQ(Progress(), Pair(3, 2));
}

TEST_F(CloudSave, OnlyACopyOfAnOlderGameIsAnUpdate) {
    const std::string before = GameUpdateService::applicationVersion;
    GameUpdateService::applicationVersion = "2.10.0";
    for (const auto& [version, isOlder] :
         {std::pair{"2.10.3", false}, {"2.9.0", true}, {"1.11.0", true}, {"3.0.0", false}}) {
        KeyValueStore::Shared().Delete("G_GameVersion");
        for (const char* service : {"0", "1", "2"})
            KeyValueStore::Shared().Delete(std::string("G_GameService_") + service);
        server->objects = CopyOf(8, 4);
        auto summary = ReadRecord<UserMetadata>(server->objects[kSummary], "");
        summary.PellumVersion = version;
        server->objects[kSummary] = WriteRecord(summary);
        Play(0, 1);
        Check();
        ASSERT_EQ(Progress(), Pair(8, 4));
        EXPECT_EQ(GameUpdateService::IsServiceNeedUpdate(GameUpdateService::GameService::PlayerInventory),
                  isOlder)
            << version;
    }
    GameUpdateService::applicationVersion = before;
}

TEST_F(CloudSave, ThePlayerIsAskedAndHisChoiceCounts) {
    RemoteConfigInitter::CloudLogicMode = 1;
    server->objects = CopyOf(8, 4);
    SetProgress(3, 2);
    Check();
    saves->ChooseLocal();
    world.Tick(5);
    EXPECT_EQ(Progress(), Pair(3, 2));
    EXPECT_EQ(ReadRecord<UserMetadata>(server->objects[kSummary], "").ContractIndex, 3);

    server->objects = CopyOf(8, 4);
    Check();
    bool replaced = false;
    Tracked watcher;
    CloudSaveManager::EventDownloadEnded.Add(&watcher, [&](bool now) { replaced = now; });
    saves->ChooseCloud();
    world.Tick(5);
    EXPECT_TRUE(replaced);
    EXPECT_EQ(Progress(), Pair(8, 4));
}

// Each of these damages once destroyed a saved game.
TEST_F(CloudSave, ACopyThatCannotBeReadIsNeitherTakenNorOverwritten) {
    Play(3, 2);
    State().PlayerInventoryItemsState.CurrentWeapon.SetValue("shotgun");
    const CloudClient::Objects whole = CopyOf(8, 4);
    const std::string& state = whole.at(kState);
    std::vector<CloudClient::Objects> damaged(4, whole);
    damaged[0][kState] = state.substr(0, state.size() / 2);
    damaged[1][kState] = R"({"CurrencyState": {"Currencies": 5}})";
    damaged[2][kState] = R"({"CoreLoopFlowState": {"CurrentPackIndex": {"_value": "eight"}}})";
    damaged[3][kSummary] = "{\"Contract";
    GameState* const before = &State();
    for (const CloudClient::Objects& copy : damaged) {
        server->objects = copy;
        Play(3, 2);
        Check();
        Upload();
        EXPECT_EQ(server->objects, copy);
        EXPECT_EQ(Progress(), Pair(3, 2));
        EXPECT_EQ(&State(), before);
        EXPECT_EQ(&*CoreLoopFlowState::instance, &before->CoreLoopFlowState);
    }
    server->objects = whole;
    server->unreadable = true;
    Check();
    Upload();
    EXPECT_EQ(server->writes, 0);

    StateDeepSave::Save(LevelFlowType::Core);
    StateDeepSave::Load(LevelFlowType::Core);
    EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "shotgun");

    server->unreadable = false;
    // A summary without a state: there is nothing to lose.
    server->objects = {{kSummary, whole.at(kSummary)}};
    Play(3, 2);
    Check();
    Win();
    Upload();
    EXPECT_EQ(server->writes, 1);
}

TEST_F(CloudSave, ThePlayerHearsOnceOfACopyThatIsLeftOut) {
    SetProgress(3, 2);
    server->broken = "7.there.json";
    Check();
    EXPECT_TRUE(saves->TakeBrokenCopy());
    Check();
    EXPECT_FALSE(saves->TakeBrokenCopy());
    Upload();
    EXPECT_EQ(server->writes, 1) << "the others go on";
}

TEST_F(CloudSave, ABrokenSummaryOfTheGameHereIsWrittenAnew) {
    SetProgress(3, 2);
    world.Tick();
    ExpectErrors();
    KeyValueStore::Shared().Set(kSummary, std::string("{broken"));
    Check();
    EXPECT_FALSE(saves->LocalUserMetadata);
    Upload();
    EXPECT_EQ(ReadRecord<UserMetadata>(server->objects[kSummary], "").ContractIndex, 3);
}

TEST_F(CloudSave, AnAnswerThatNeverComesEndsTheCheck) {
    CloudWorker::patience = {};
    server->objects = CopyOf(8, 4);
    server->hangs = true;
    Check();
    Upload();
    server->hangs = false;
    EXPECT_EQ(Progress(), Pair(0, 1));
    EXPECT_EQ(server->writes, 0);
}

TEST_F(CloudSave, WhoLeavesWhileACopyIsWrittenHasInItWhatHeWonSince) {
    Play(3, 2);
    Check();
    CloudWorker::patience = {};
    server->hangs = true;
    Win();
    Upload();
    Win();
    world.QuitApplication();
    server->hangs = false;
    Destroy(saves->Object());
    world.Tick();
    EXPECT_TRUE(server->objects[kState] == WriteStateJson(State()));
}

TEST_F(CloudSave, WithoutAnAccountOrWithAPlayerWhoRefusesNothingIsKept) {
    SetProgress(3, 2);
    CloudSaveManager::account.reset();
    Check();
    Upload();
    saves->OnLoginButtonClicked();
    EXPECT_EQ(server->logins, 0);

    CloudSaveManager::account = server;
    server->refuses = true;
    Check();
    Upload();
    EXPECT_FALSE(saves->AccountLinked());
    EXPECT_EQ(server->writes, 0);
    EXPECT_TRUE(saves->TakeFailure());
    EXPECT_FALSE(saves->TakeFailure()) << "once is enough";

    server->refuses = false;
    saves->OnLoginButtonClicked();
    world.Tick(5);
    EXPECT_TRUE(saves->AccountLinked());
    EXPECT_EQ(saves->UserName(), "Robin");
    Upload();
    EXPECT_EQ(server->writes, 1);
    saves->OnLoginButtonClicked();
    EXPECT_FALSE(saves->AccountLinked());
}

TEST_F(CloudSave, WhoPlayedBeforeHeSignedInIsAsked) {
    server->refuses = true;
    Play(3, 2);
    Check();
    Win();
    server->refuses = false;
    server->objects = CopyOf(8, 4);
    saves->OnLoginButtonClicked();
    world.Tick(5);
    EXPECT_TRUE(saves->TakeQuestion());
    EXPECT_EQ(Progress(), Pair(3, 2));
}

TEST_F(CloudSave, ASessionThatEndsSoonIsRenewedBeforeAnUpload) {
    SetProgress(3, 2);
    server->sessionEnd = TrustedClock::Now() + std::chrono::minutes(1);
    Check();
    const int before = server->logins;
    Upload();
    EXPECT_EQ(server->logins, before + 1);
    EXPECT_EQ(server->writes, 1);
}

TEST_F(CloudSave, TheCopyHoldsWhatIsInForceAndKnowsNoStrangers) {
    State().TutorialState.OnboardingShop.SetValue(false);  // ProposalManagerState has the same key
    CharacterState::instance->Health.SetDefaultValue(150);
    State().CurrencyState.Currencies[0].Count.SetValue(70);
    KeyValueStore::Shared().Set("G_HeroShowedGive", 7);
    KeyValueStore::Shared().Set("G_MissionsReward", std::string("promised"));
    const std::string waitsSince = LocalTimer::GetNowDateString();
    KeyValueStore::Shared().Set("G_FreeGems_timer", waitsSince);
    nlohmann::json copy = nlohmann::json::parse(WriteStateJson(State()));
    EXPECT_EQ(copy["CharacterState"]["Health"]["_value"], 150);
    nlohmann::json stranger = copy["HeroManagerState"]["UnlockedHeroes"][0];
    stranger["Type"] = 9999;
    copy["HeroManagerState"]["UnlockedHeroes"].push_back(stranger);
    copy["HeroManagerState"]["UnlockedHeroes"].push_back(copy["HeroManagerState"]["UnlockedHeroes"][0]);
    const PrefsWrapperInt other("an_offer_of_today", 0);
    KeyValueStore::Shared().Set("an_offer_of_today", 5);
    KeyValueStore::Shared().Set("G_HeroShowedGive", 0);
    KeyValueStore::Shared().Set("G_MissionsReward", std::string());
    KeyValueStore::Shared().Set("G_FreeGems_timer", std::string());

    GameStateManager::instance->ApplyCloudGameState(ReadStateJson(copy.dump(), State()));
    EXPECT_FALSE(ProposalManagerState::instance->OnboardingShop.Value()) << "the lesson does not come back";
    EXPECT_EQ(State().CurrencyState.Currencies[0].Count.Value(), 70);
    EXPECT_EQ(KeyValueStore::Shared().Get("G_HeroShowedGive", 0), 7);
    EXPECT_EQ(KeyValueStore::Shared().Get("G_MissionsReward", std::string()), "promised");
    EXPECT_EQ(KeyValueStore::Shared().Get("G_FreeGems_timer", std::string()), waitsSince);
    EXPECT_FALSE(KeyValueStore::Shared().Has(""));
    EXPECT_EQ(other.Value(), 5) << "what is not part of the copy stays";
}

TEST(CloudFolder, ComputersThatWriteAtOnceLoseNoGame) {
    const TemporaryFolder parent;
    const std::filesystem::path folder = parent / "cloud";
    const auto play = [&](const std::string& name) {
        CloudFolder computer(folder, name);
        const CloudSession session = *computer.Authenticate(computer.SignIn());
        for (int i = 1; i <= 50; ++i) {
            computer.Write(session, {{"game", name + std::to_string(i)}});
            const std::string newest = computer.Read(session).front().at("game");
            EXPECT_TRUE(newest.starts_with('a') || newest.starts_with('b')) << newest;
        }
    };
    std::thread other(play, "a");
    play("b");
    other.join();
    std::set<std::string> kept;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        kept.insert(ReadRecord<CloudClient::Objects>(ReadFile(entry.path()), "")["game"]);
    EXPECT_EQ(kept, (std::set<std::string>{"a50", "b50"}));
}

TEST(CloudFolder, AHalfCopiedFileStopsNobody) {
    const TemporaryFolder folder;
    CloudFolder here(folder.Path(), "here"), there(folder.Path(), "there");
    const CloudSession session;
    using Copies = std::vector<CloudClient::Objects>;
    EXPECT_TRUE(here.Read(session).empty());
    here.Write(session, {{"game", "1"}, {"more", "x"}});
    EXPECT_EQ(there.Read(session), (Copies{{{"game", "1"}, {"more", "x"}}}));
    there.Write(session, {{"game", "2"}});
    std::ofstream(folder / "3.there.json") << "{\"game\": ";
    std::ofstream(folder / "notes.txt") << "mine";
    std::ofstream(folder / "2147483647.x.json") << "{\"game\": \"no copy of ours\"}";
    EXPECT_EQ(here.Read(session).front().at("game"), "2");
    EXPECT_EQ(here.BrokenCopy(), "3.there.json");
    EXPECT_EQ(there.Read(session).front().at("game"), "2");
    EXPECT_EQ(there.BrokenCopy(), "") << "its own is as good as its saved game";
    here.Write(session, {{"game", "4"}});
    EXPECT_EQ(there.Read(session).front().at("game"), "4");
    EXPECT_THROW(CloudFolder(folder / "not/there", "x").SignIn(), std::exception) << "a disk that is away";
}
