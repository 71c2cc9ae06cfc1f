#pragma once
#include <memory>

namespace engine {

class Material;
class Texture;

// Shapes that particles are made of, drawn by the engine itself. White, so that a colour can dye them.
std::shared_ptr<Texture> DiscTexture();  // a round spot with a clear edge
std::shared_ptr<Texture> GlowTexture();  // a light that fades out
std::shared_ptr<Texture> PuffTexture();  // a cloud of smoke
std::shared_ptr<Texture> RingTexture();
std::shared_ptr<Texture> StarTexture();  // a spark with four rays

// For effects without a material of their own: unlit, and as transparent as their colour's alpha says.
const std::shared_ptr<Material>& PlainEffectMaterial();

}  // namespace engine
