// Precompiled for every test.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Client.h"
#include "engine/Dictionary.h"
#include "engine/Event.h"
#include "engine/Params.h"
#include "engine/Pch.h"
#include "engine/Type.h"
