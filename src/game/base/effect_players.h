#pragma once
#include "game/core/effects/effect_players.h"
