/*
 * Checks that an unexpected Log::Error fails the running test with its text.
 */
#include "engine/objects/Log.h"

#include <gtest/gtest-spi.h>

namespace engine {
namespace {

TEST(Log, LetsATestFailForAnErrorThatItDoesNotExpect) {
  EXPECT_NONFATAL_FAILURE(Log::Error("No hook is set"), "Error: No hook is set");
}

}  // namespace
}  // namespace engine
