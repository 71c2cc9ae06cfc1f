#pragma once
#include "game/economy/heroes/hero_skin.h"
