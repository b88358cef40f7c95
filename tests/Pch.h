// Precompiled for every test.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Pch.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Event.h"
#include "engine/objects/Params.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
