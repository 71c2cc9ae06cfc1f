#pragma once
#include <memory>

#include "game/base/singletons.h"

namespace game {

class GoogleDocParser;

// Keeps the enemies' tuning tables. The remote configuration says which of the shipped files is used.
class AdaptiveDataRepository final : public SingletonMono<AdaptiveDataRepository> {
public:
    GoogleDocParser& GetOrCreateGoogleDocParser();

private:
    std::shared_ptr<GoogleDocParser> googleDocParser_;
};

}  // namespace game
