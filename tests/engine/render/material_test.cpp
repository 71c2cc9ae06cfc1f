#include "engine/render/material.h"

#include "engine/render/mesh_renderer.h"
#include "support/world_test.h"

using namespace engine;

namespace {

TEST(Shader, IsFoundByNameOrNone) {
    const Shader* surface = Shader::Find("surface");
    ASSERT_NE(surface, nullptr);
    EXPECT_EQ(Shader::Find("surface"), surface);
    EXPECT_NE(surface->FindProperty("_AddColor"), nullptr);
    EXPECT_EQ(surface->FindProperty("_FlatSilhouetteColor"), nullptr);
    EXPECT_NE(Shader::Find("silhouette")->FindProperty("_FlatSilhouetteColor"), nullptr);
    for (const char* name : {"no_such_shader", "", "parts/body", "../shaders/surface"})
        EXPECT_EQ(Shader::Find(name), nullptr) << name;
    EXPECT_THROW(Material("no_such_shader"), Error);
}

TEST(Material, KeepsValuesByName) {
    Material material("surface", Color::Hex(0xff0000));
    EXPECT_EQ(material.GetColor("_Color"), Color::Hex(0xff0000));
    EXPECT_EQ(material.GetColor("_AddColor"), kWhite.WithAlpha(0)) << "the shader's own value to begin with";
    EXPECT_TRUE(material.Has("_AddColor"));
    EXPECT_FALSE(material.Has("_DissolveValue"));

    // A value set for another shader is there when that shader comes.
    material.SetFloat("_DissolveValue", 0.5f);
    material.SetShader(*Shader::Find("dissolve"));
    EXPECT_TRUE(material.Has("_DissolveValue"));
    EXPECT_EQ(material.GetFloat("_DissolveValue"), 0.5f);

    material.DisableKeyword("DR_ADDCOLOR_ON");
    Material other("unlit");
    other.CopyPropertiesFrom(material);
    EXPECT_EQ(other.GetShader().Name(), "unlit");
    EXPECT_EQ(other.GetColor("_Color"), Color::Hex(0xff0000));
    EXPECT_FALSE(other.KeywordEnabled("DR_ADDCOLOR_ON"));
}

class RendererTest : public WorldTest {};

TEST_F(RendererTest, OwnMaterialsLeaveTheSharedOneAlone) {
    const auto shared = std::make_shared<Material>("surface", Color::Hex(0x112233));
    MeshRenderer& one = Create().AddComponent<MeshRenderer>();
    MeshRenderer& two = Create().AddComponent<MeshRenderer>();
    one.SetSharedMaterial(shared);
    two.SetSharedMaterial(shared);

    const std::shared_ptr<Material> own = one.OwnMaterial();
    EXPECT_NE(own, shared);
    EXPECT_EQ(one.OwnMaterial(), own) << "copied once";
    EXPECT_EQ(one.SharedMaterial(), own);
    own->SetColor(Color::Hex(0xffffff));
    EXPECT_EQ(two.SharedMaterial()->GetColor(), Color::Hex(0x112233));

    // Given to another renderer it is shared again.
    two.SetSharedMaterial(own);
    EXPECT_NE(two.OwnMaterial(), own);
    EXPECT_THROW(two.OwnMaterial(1), Error);

    const auto coat = std::make_shared<Material>("glow");
    one.AddMaterial(coat);
    EXPECT_EQ(one.SharedMaterials().size(), 2u);
    one.RemoveMaterial(coat.get());
    EXPECT_EQ(one.SharedMaterials().size(), 1u);
    EXPECT_EQ(one.SharedMaterial(3), nullptr);
}

}  // namespace
