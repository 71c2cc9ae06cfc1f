#include <gtest/gtest.h>

#include <fstream>
#include <thread>

#include "engine/data/files.h"
#include "engine/data/record.h"
#include "game/core/cloud/cloud_folder.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/cloud/cloud_worker.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/state_json.h"
#include "support/saved_game.h"
#include "support/temporary_folder.h"

using namespace game;

namespace {
constexpr const char* kSummary = "user_metadata";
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
    Objects Read(const CloudSession&, const std::vector<std::string>&) override {
        if (unreadable) throw Error("it cannot be read");
        return objects;
    }
    void Write(const CloudSession&, const Objects& written) override {
        ++writes;
        objects = written;
    }

    Objects objects;
    std::atomic<bool> hangs = false;
    bool refuses = false, unreadable = false;
    Moment sessionEnd = Moment::max();
    int logins = 0, writes = 0;
};

class CloudSave : public SavedGameTest {
protected:
    CloudSave() {
        CloudWorker::patience = std::chrono::seconds(5);  // an answer that comes is waited for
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
        int left = heroes - 1;  // the first is always there
        for (UnlockedHeroData& hero : State().HeroManagerState.UnlockedHeroes)
            hero.IsUnlocked.SetValue(left-- > 0);
    }
    std::pair<int, int> Progress() {
        UserMetadata summary;
        summary.Refresh();
        return {summary.ContractIndex, summary.HeroCount};
    }
    // What another computer would have uploaded.
    CloudClient::Objects CopyOf(int contracts, int heroes) {
        const std::pair<int, int> before = Progress();
        SetProgress(contracts, heroes);
        UserMetadata summary;
        summary.Refresh();
        CloudClient::Objects copy{{kSummary, WriteRecord(summary)}, {kState, WriteStateJson(State())}};
        SetProgress(before.first, before.second);
        return copy;
    }
    // The game is started once more.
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
    void Upload() {
        saves->UploadSave();
        world.Tick(5);
    }

    std::shared_ptr<Account> server = std::make_shared<Account>();
    Ref<CloudSaveManager> saves;
};
using Pair = std::pair<int, int>;
}  // namespace

TEST_F(CloudSave, TheModeDecidesWhatBecomesOfACopyThatIsAhead) {
    struct Case {
        int mode;
        Pair here, copy, then;
        bool asked, uploads;
    };
    const Case cases[]{
        {0, {6, 2}, {6, 3}, {6, 2}, false, false}, {1, {6, 2}, {6, 3}, {6, 2}, true, false},
        {1, {6, 3}, {6, 3}, {6, 3}, false, true},  {2, {6, 2}, {6, 3}, {6, 3}, false, true},
        {2, {6, 3}, {5, 4}, {5, 4}, false, true},  {2, {6, 3}, {6, 3}, {6, 3}, false, true},
        {2, {7, 3}, {6, 3}, {7, 3}, false, true},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::Message()
                     << "mode " << c.mode << ", copy " << c.copy.first << " " << c.copy.second);
        RemoteConfigInitter::CloudLogicMode = c.mode;
        server->objects = CopyOf(c.copy.first, c.copy.second);
        SetProgress(c.here.first, c.here.second);
        Check();
        EXPECT_EQ(Progress(), c.then);
        EXPECT_EQ(saves->TakeQuestion(), c.asked);
        EXPECT_FALSE(saves->TakeQuestion()) << "once is enough";
        server->writes = 0;
        Upload();
        EXPECT_EQ(server->writes, c.uploads);
    }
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
    CloudSaveManager::EventDownloadEnded.Add(nullptr, [&](bool now) { replaced = now; });
    saves->ChooseCloud();
    world.Tick(5);
    EXPECT_TRUE(replaced);
    EXPECT_EQ(Progress(), Pair(8, 4));
}

// Each of them once destroyed a game.
TEST_F(CloudSave, ACopyThatCannotBeReadIsNeitherTakenNorOverwritten) {
    SetProgress(3, 2);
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
    server->objects = {{kSummary, whole.at(kSummary)}};  // there is nothing to lose
    Check();
    Upload();
    EXPECT_EQ(server->writes, 1);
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

TEST_F(CloudSave, WithoutAnAccountOrWithAPlayerWhoRefusesNothingIsKept) {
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

TEST_F(CloudSave, ASessionThatEndsSoonIsRenewedBeforeAnUpload) {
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
    nlohmann::json copy = nlohmann::json::parse(WriteStateJson(State()));
    EXPECT_EQ(copy["CharacterState"]["Health"]["_value"], 150);
    nlohmann::json stranger = copy["HeroManagerState"]["UnlockedHeroes"][0];
    stranger["Type"] = 9999;
    copy["HeroManagerState"]["UnlockedHeroes"].push_back(stranger);
    copy["HeroManagerState"]["UnlockedHeroes"].push_back(copy["HeroManagerState"]["UnlockedHeroes"][0]);
    const PrefsWrapperInt other("an_offer_of_today", 0);
    KeyValueStore::Shared().Set("an_offer_of_today", 5);

    GameStateManager::instance->ApplyCloudGameState(ReadStateJson(copy.dump(), State()));
    EXPECT_FALSE(ProposalManagerState::instance->OnboardingShop.Value()) << "the lesson does not come back";
    EXPECT_EQ(State().CurrencyState.Currencies[0].Count.Value(), 70);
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
            const std::string newest = computer.Read(session, {"game"}).at("game");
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

TEST(CloudFolder, AHalfCopiedFileOfAnotherComputerIsNoEmptyFolder) {
    const TemporaryFolder folder;
    CloudFolder here(folder.Path(), "here"), there(folder.Path(), "there");
    const CloudSession session;
    EXPECT_TRUE(here.Read(session, {"game"}).empty());
    here.Write(session, {{"game", "1"}, {"more", "x"}});
    EXPECT_EQ(there.Read(session, {"game"}), (CloudClient::Objects{{"game", "1"}}));
    there.Write(session, {{"game", "2"}});
    std::ofstream(folder / "3.there.json") << "{\"game\": ";
    std::ofstream(folder / "notes.txt") << "mine";
    EXPECT_THROW(here.Read(session, {"game"}), std::exception);
    EXPECT_EQ(there.Read(session, {"game"}).at("game"), "2") << "its own is as good as its saved game";
    EXPECT_THROW(CloudFolder(folder / "not/there", "x").SignIn(), std::exception) << "a disk that is away";
}
