#pragma once
#include "game/core/look/figure.h"
