#pragma once
#include "templates/core/boot/game_objects.h"
