#include <gmock/gmock.h>

#include <set>

#include "engine/data/files.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/brain/targeting.h"
#include "game/enemies/tuning/enemy_data_manager.h"
#include "game/enemies/tuning/google_doc_parser.h"
#include "game/enemies/turret/turret.h"
#include "support/guarded_floor.h"

using namespace game;
using testing::IsEmpty;

namespace {

// Notes the columns that a record asks for and that its table doesn't have.
class NotingParser final : public GoogleDocParser {
public:
    using GoogleDocParser::GoogleDocParser;
    std::string GetValue(const std::string& table, const std::string& column, int row) const override {
        const std::string cell = GoogleDocParser::GetValue(table, column, row);
        if (cell.empty()) missing.insert(table + " has no column " + column);
        return cell;
    }
    mutable std::set<std::string> missing;
};

class EnemyKinds : public GuardedFloor {
protected:
    // What a kind of enemy lacks, as messages.
    std::vector<std::string> FaultsOf(const EnemyKind& kind, NotingParser& text) {
        std::vector<std::string> faults;
        const auto need = [&](bool has, const std::string& what) {
            if (!has) faults.push_back(kind.prefab.name + " has no " + what);
        };
        text.ParseTables({kind.id});
        need(text.HasTable(kind.id), "table " + kind.id);
        SceneObject& object = Place(kind, {0, 0, 60}, 180);
        need(object.GetComponent<DataAggregator>(), "master");
        if (EnemyFSM* enemy = object.GetComponent<EnemyFSM>()) {
            need(enemy->id == kind.id, "master with the id " + kind.id);
            need(object.GetComponent<Damageable>(), "health");
            need(enemy->GetSkinHost(), "look");
            need(enemy->TryGetRagdoll(), "ragdoll");
            need(enemy->GetTargeting(), "targeting");
            need(enemy->MovementMod(), "movement");
            need(enemy->HearMod(), "ears");
            need(enemy->AttackMod(), "attack");
        }
        for (IDataUser* user : object.GetComponents<IDataUser>()) {
            try {
                IDataProvider& record = EnemyDataManager::GetDataByTypeAndId(*user, kind.id);
                for (int row = 0; row < GoogleDocParser::kDifficulties; ++row)
                    record.InitFromGoogleDocData(text, row);
                user->Setup(record);
            } catch (const Error& error) {
                faults.push_back(kind.prefab.name + ": " + error.what());
            }
        }
        Destroy(object);
        world.Tick();
        return faults;
    }
};

}  // namespace

TEST_F(EnemyKinds, EachHasItsPartsItsRecordsAndItsTable) {
    NotingParser text(ReadContent("enemies/AdaptiveData_0.csv"));
    std::set<std::string> names;
    for (const EnemyKind* kind : game::EnemyKinds()) {
        EXPECT_THAT(FaultsOf(*kind, text), IsEmpty());
        EXPECT_TRUE(names.insert(kind->prefab.name).second) << kind->prefab.name << " is there twice";
    }
    EXPECT_THAT(text.missing, IsEmpty());
    EXPECT_GE(names.size(), 32u);
}

TEST_F(EnemyKinds, EachFightsInItsWayAndDies) {
    Stats().EventPreDamage.Add(&Stats(), [](HitType, Component*, float& damage) { damage *= 0.01f; });
    for (const EnemyKind* kind : game::EnemyKinds()) {
        SCOPED_TRACE(kind->prefab.name);
        SceneObject& object = Place(*kind, {0, 0, 4}, 180);
        const Ref<EnemyFSM> enemy = object.GetComponent<EnemyFSM>();
        Pass(6);
        if (enemy) {
            EXPECT_EQ(enemy->Died(), kind == FindEnemyKind("enemy_zombieexploder")) << "by himself";
            Strike(*enemy, 100, HitType::UnreflectableDirect);
            Pass(3);
            EXPECT_TRUE(enemy->Died());
            EXPECT_FALSE(enemy->Enabled());
        }
        EXPECT_GT(object.Position().y, -0.5f);
        Destroy(object);
        hero.GetComponent<Rigidbody>()->Teleport(kZero);
        world.Tick();
    }
}

TEST_F(EnemyKinds, SmokeHidesEachWithWhatHeHolds) {
    for (const EnemyKind* kind : game::EnemyKinds()) {
        SceneObject& object = Place(*kind, {0, 0, 40}, 0);
        Pass(2);  // until an enemy who throws has something in his hand
        if (EnemyFSM* enemy = object.GetComponent<EnemyFSM>()) {
            enemy->SetInSmoke(true);
            world.Tick();
            for (const Rigidbody* held : object.GetComponentsInChildren<Rigidbody>())
                for (const MeshRenderer* shown : held->Object().GetComponents<MeshRenderer>())
                    EXPECT_FALSE(shown->Enabled()) << kind->prefab.name;
        }
        Destroy(object);
        world.Tick();
    }
}
