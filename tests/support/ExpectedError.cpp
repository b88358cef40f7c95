/*
 * Keeps the living expectations in one list, where Take counts an error line for the first whose
 * text it contains; the destructor compares the count.
 */
#include "tests/support/ExpectedError.h"

#include <gtest/gtest.h>

#include <vector>

namespace engine {

namespace {

std::vector<ExpectedError*> expectedErrors;

}  // namespace

ExpectedError::ExpectedError(std::string text, int32_t times) : text_(std::move(text)), times_(times) {
  // At the front, so that the newest expectation takes a line that several match.
  expectedErrors.insert(expectedErrors.begin(), this);
}

ExpectedError::~ExpectedError() {
  std::erase(expectedErrors, this);
  if (times_ == anyNumber) return;
  EXPECT_EQ(seen_, times_) << "error lines with \"" << text_ << "\"";
}

bool ExpectedError::Take(const std::string& line) {
  for (ExpectedError* expected : expectedErrors) {
    if (line.find(expected->text_) == line.npos) continue;
    expected->seen_++;
    return true;
  }
  return false;
}

}  // namespace engine
