#pragma once
#include "game/player/feel/gameplay_flow.h"
