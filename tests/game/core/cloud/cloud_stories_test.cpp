#include <gtest/gtest.h>

#include <fstream>
#include <random>

#include "engine/data/files.h"
#include "game/core/cloud/cloud_folder.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/cloud/cloud_worker.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/state_json.h"
#include "support/saved_game.h"
#include "support/temporary_folder.h"

using namespace game;
namespace fs = std::filesystem;

namespace {

// Each state of a game is known by its number of gems, which is a new one each time that somebody has played.
struct Computer {
    std::string name;
    int game = 0;
    std::string summary;  // in its store
    TemporaryFolder cloud;
    std::set<std::string> synchronised;  // files of that folder
};

// Players who own several computers, and do with them what chance says.
class CloudStories : public SavedGameTest {
protected:
    CloudStories() {
        engine::Log::SetQuiet(true);  // hundreds of starts, each with its lines
        CloudWorker::patience = std::chrono::seconds(5);
        RemoteConfigInitter::CloudLogicMode = 2;
    }
    ~CloudStories() override {
        CloudWorker::patience = {};
        CloudSaveManager::account.reset();
        RemoteConfigInitter::CloudLogicMode = 0;
    }

    int Below(int end) { return static_cast<int>(random() % end); }
    PrefsWrapperInt& Gems() {
        return FindRecord<&CurrencyData::Type>(State().CurrencyState.Currencies, RewardType::Gems)->Count;
    }

    void Start(Computer& computer) {
        Gems().SetValue(computer.game);
        State().CoreLoopFlowState.CurrentPackIndex.SetValue(computer.game > 0);
        UserMetadata unplayed;
        unplayed.Progress = ProgressSum(State());
        KeyValueStore::Shared().Set(UserMetadata::kKey,
                                    computer.summary.empty() ? WriteRecord(unplayed) : computer.summary);
        CloudSaveManager::account = std::make_shared<CloudFolder>(computer.cloud.Path(), computer.name);
        saves = &world.Persistent().Create("cloud").AddComponent<CloudSaveManager>();
        const RoutineHandle check = saves->StartRoutine(saves->Init());
        while (check.Running()) world.Tick();

        if (saves->TakeQuestion()) {
            Answer(computer, saves->NakamaUserMetadata->Gems);
        } else {
            EXPECT_TRUE(HoldsAllOf(Gems().Value(), computer.game)) << story << " lost without a question";
        }
        computer.game = Gems().Value();
    }
    void Answer(Computer& computer, int copy) {
        ++questions;
        story += " asked " + std::to_string(computer.game) + "/" + std::to_string(copy);
        if (HoldsAllOf(copy, computer.game) || HoldsAllOf(computer.game, copy)) ++needless, story += "?!";
        const bool takesCopy = Below(2);
        const int kept = takesCopy ? copy : computer.game, refused = takesCopy ? computer.game : copy;
        for (const int part : parts[refused])
            if (!parts[kept].contains(part)) givenUp.insert(part);
        takesCopy ? saves->ChooseCloud() : saves->ChooseLocal();
        world.Tick(5);
        EXPECT_EQ(Gems().Value(), kept) << story;
    }
    // Whether one game has all that was played in the other, but for what the player has given up.
    bool HoldsAllOf(int game, int other) {
        return std::ranges::all_of(
            parts[other], [&](int part) { return parts[game].contains(part) || givenUp.contains(part); });
    }
    void Play(Computer& computer) {
        parts[++lastGame] = parts[computer.game];
        parts[lastGame].insert(lastGame);
        Gems().SetValue(computer.game = lastGame);
        State().CoreLoopFlowState.CurrentPackIndex.SetValue(1);
        story += "=" + std::to_string(lastGame);
    }
    void Copy() {
        saves->UploadSave();
        world.Tick(5);
    }
    void End(Computer& computer) {
        computer.summary = KeyValueStore::Shared().Get(UserMetadata::kKey, std::string());
        Destroy(saves->Object());
        world.Tick();
    }

    // Stands in for a program that synchronises the folders of all computers. In haste it leaves out files,
    // or copies half of one.
    void Synchronise(Computer& computer, bool inHaste) {
        std::set<std::string> names = computer.synchronised;
        for (const fs::path& folder : {computer.cloud.Path(), shared->Path()})
            for (const auto& file : fs::directory_iterator(folder)) names.insert(file.path().filename());
        for (const std::string& name : names) {
            if (inHaste && Below(3) == 0) continue;
            const fs::path here = computer.cloud / name, there = *shared / name;
            if (computer.synchronised.contains(name)) {
                if (exists(here) && exists(there)) continue;
                fs::remove(here);
                fs::remove(there);
                computer.synchronised.erase(name);
            } else if (!exists(there)) {
                fs::copy(here, there);
                computer.synchronised.insert(name);
            } else if (inHaste && Below(10) == 0) {
                std::ofstream(here) << ReadFile(there).substr(0, 1000);
            } else {
                fs::copy(there, here, fs::copy_options::overwrite_existing);
                computer.synchronised.insert(name);
            }
        }
    }

    void Live(int seed, bool inHaste) {
        random.seed(seed);
        story = "story " + std::to_string(seed) + ":";
        parts.clear();
        givenUp.clear();
        lastGame = 0;
        shared = std::make_unique<TemporaryFolder>();
        computers = std::vector<Computer>(2 + Below(2));
        for (Computer& computer : computers) computer.name = "abc"[&computer - &computers[0]];
        for (int session = 0; session < 12; ++session) {
            Computer& computer = computers[Below(computers.size())];
            if (!inHaste || Below(3) > 0) Synchronise(computer, inHaste);
            story += " " + computer.name;
            Start(computer);
            for (int level = Below(3); level > 0; --level) {
                Copy();
                Play(computer);
            }
            const bool isKilled = Below(4) == 0;
            story += isKilled ? "!" : ".";
            if (!isKilled) Copy();
            End(computer);
            if (!inHaste || Below(3) > 0) Synchronise(computer, inHaste);
        }
        const std::vector<int> left = Games();
        story += " |";
        for (int round = 0; round < 4; ++round) {
            for (Computer& computer : computers) {
                Synchronise(computer, false);
                story += " " + computer.name;
                Start(computer);
                Copy();
                End(computer);
                Synchronise(computer, false);
            }
        }
        for (const int game : left) EXPECT_TRUE(HoldsAllOf(Games()[0], game)) << story << " lost " << game;
    }
    std::vector<int> Games() const {
        std::vector<int> games;
        for (const Computer& computer : computers) games.push_back(computer.game);
        return games;
    }

    std::mt19937 random;
    std::string story;
    std::unique_ptr<TemporaryFolder> shared;
    std::vector<Computer> computers;
    std::map<int, std::set<int>> parts;  // all that was played in each game
    std::set<int> givenUp;
    int lastGame = 0, questions = 0, needless = 0;
    Ref<CloudSaveManager> saves;
};
}  // namespace

TEST_F(CloudStories, NoGameIsLostAndNoQuestionIsNeedless) {
    for (int seed = 0; seed < 20; ++seed) {
        Live(seed, false);
        EXPECT_EQ(std::ranges::count(Games(), Games()[0]), std::ssize(computers)) << story;
    }
    EXPECT_GT(questions, 0);
    EXPECT_EQ(needless, 0);
}

// A player who answers before the other computer's answer has arrived may be asked the same there.
TEST_F(CloudStories, LateAndHalfCopiesLoseNothing) {
    for (int seed = 0; seed < 20; ++seed) Live(seed, true);
    EXPECT_GT(questions, 0);
}
