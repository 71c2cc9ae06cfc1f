#include "engine/render/body_renderer.h"
#include "engine/render/effects/world_text.h"
#include "game/character/skin_host.h"
#include "game/weapons/attack/symbiont_element.h"
#include "game/widgets/world/overhead_text.h"
#include "support/targets.h"
#include "support/thrower_test.h"

namespace game {
namespace {

class SymbiontRulesTest : public ThrowerTest {
protected:
    static constexpr float kLasts = 1;  // seconds that the hero stays in a body

    SymbiontRulesTest() {
        WeaponSymbiontAttackElement::EventCharacterJumpedOut.Add(
            &hero, [this](bool begins) { leapsOut_ += begins ? "out" : " again"; });
    }
    ~SymbiontRulesTest() override { Gameplay::atGuns = false; }

    void LeapInto(IHittable& target) {
        const auto goo = std::make_shared<WeaponSymbiontAttackElement>();
        goo->transformLifeTime = kLasts;
        goo->takeWeapon = [this](const std::string& id) { weapon_ = id; };
        goo->hasWeaponUpgrade = [] { return false; };
        goo->wearOwnSkin = [](PlayerSkinHost& host) { host.ChangeMeshAndMaterials(*host.look); };
        weapon_ = leapsOut_ = "";
        goo->Init(3);
        goo->AttackAtTarget(kHand, target);
        Pass(0.6f);
    }

    bool LooksLike(const EnemyFSM& enemy) {
        const auto face = [](const SkinHost& of) { return of.BodyRenderer().Parts().front().mesh; };
        return face(Mover().SkinHost()) == face(*enemy.GetSkinHost());
    }

    bool ShowsItsSeconds() { return Stats().overheadText->textMesh->Object().ActiveInHierarchy(); }

    std::string weapon_;  // id of the weapon that the hero took last
    std::string leapsOut_;
};

TEST_F(SymbiontRulesTest, WhoseBodyHeGoesOnIn) {
    struct Situation {
        const char* enemy;
        float health;
        const char* weapon;
    };
    const Situation situations[] = {
        {"enemy_johnny", 1, "weapon_ak47"},
        {"enemy_johnny", 9, ""},
        {"enemy_zombie", 1, ""},
        {"boss_mini", 1, ""},
        {"boss_ak", 1, ""},
    };
    for (const Situation& situation : situations) {
        const TableRow row(std::string(situation.enemy) + " with health " + std::to_string(situation.health));
        EnemyFSM& enemy = AddGuard(hero.Position() + kForward * 2.0f, situation.enemy, situation.health);
        enemy.GetDamageable().DisableImmunity();
        LeapInto(enemy);
        EXPECT_EQ(enemy.Died(), situation.health == 1);
        EXPECT_EQ(weapon_, situation.weapon);
        EXPECT_EQ(LooksLike(enemy), !weapon_.empty());
        EXPECT_EQ(ShowsItsSeconds(), !weapon_.empty());
        Pass(kLasts + 0.2f);
        EXPECT_FALSE(ShowsItsSeconds()) << "its time is over";
        Pass(2.8f);
        EXPECT_FALSE(LooksLike(enemy));
    }
}

TEST_F(SymbiontRulesTest, HowLongHeStaysInIt) {
    constexpr const char* kOwn = WeaponSymbiontAttackElement::kSymbiontWeaponId;
    struct Situation {
        const char* what;
        void (*happens)();
        const char *soon, *late;  // the hero's weapon at once, and when a body's usual time is over
        const char* leapsOut;
    };
    const Situation situations[] = {
        {"until its time is over", [] {}, "weapon_ak47", kOwn, "out again"},
        {"while he solves a puzzle", [] { Gameplay::Stop(); }, "weapon_ak47", "weapon_ak47", ""},
        {"while he stands at a gun", [] { Gameplay::atGuns = true; }, "weapon_ak47", "weapon_ak47", ""},
        {"until he dies", [] { PlayerStatsHandler::instance->Death(kZero, true); }, kOwn, kOwn, ""},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        EnemyFSM& enemy = AddGuard(hero.Position() + kForward * 2.0f);
        LeapInto(enemy);
        situation.happens();
        Pass(0.1f);
        EXPECT_EQ(weapon_, situation.soon);
        Pass(kLasts + 3);
        EXPECT_EQ(weapon_, situation.late);
        EXPECT_EQ(leapsOut_, situation.leapsOut);

        Gameplay::atGuns = false;
        Gameplay::Resume();
        if (Stats().Dead()) Stats().Revive();
        Pass(kLasts + 3);
    }
}

TEST_F(SymbiontRulesTest, OutOfACrateHeComesAtOnce) {
    SceneObject& object = Create("crate");
    object.SetPosition({0, 0, 2});
    Crate& crate = object.AddComponent<Crate>();
    LeapInto(crate);
    EXPECT_EQ(crate.hits, 1);
    EXPECT_EQ(leapsOut_, "out again");
    EXPECT_TRUE(Mover().SkinHost().BodyRenderer().Enabled()) << "he cannot be seen";
}

}  // namespace
}  // namespace game
