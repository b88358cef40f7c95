#pragma once

#include <string>
#include <utility>

#include <gmock/gmock.h>
#include "core/services/ExtensionsBase.h"

#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"
#include "ui/pages/UIMain.h"

namespace Morvik {

// A client with the real services and none of the common parts of the UI: each test makes its own windows.
class UiTest : public testing::Test {
 protected:
  explicit UiTest(TestSetup setup = {}) : client(WithoutParts(std::move(setup))) {
    driver.Wait(0.5);  // the profile loads
    messages.Clear();
  }

  static TestSetup WithoutParts(TestSetup setup) {
    setup.files["System/UI.json"] =
        R"({"template": "common:System/UI", "UIMain": {"pathToLoading": "Parts/Loading",
        "pathToBase": "Parts/Base", "pathToBattle": "Parts/Battle", "pathToCommon": "Parts/Common"}})";
    return setup;
  }

  // An object on the canvas, started; the text is what stands between the braces of its template.
  engine::SceneObject* Make(const std::string& name, const std::string& members) {
    const bool isPlaced = members.starts_with("\"Rectangle\"");
    engine::SceneObject* object =
        client.Make((isPlaced ? "{" : "{\"Rectangle\": {}, ") + members + "}", ui->transform);
    object->name = name;
    driver.Frame();
    return object;
  }
  template <class T>
  T* Make(const std::string& name, const std::string& members) {
    return Make(name, members)->Get<T>();
  }
  void Request(const Params& parameters) { ui->Reaction(Message::RequestPage, parameters); }
  // A click, and the press that follows it.
  void Tap(std::string_view path) {
    driver.Click(path);
    driver.Wait(0.2);
  }

  TestClient client;
  engine::Driver& driver = client.driver;
  UIMain* ui = As<UIMain>(ExtensionsBase::Instance(StaticType::UI));
  MessageRecorder messages{ui};
};

}  // namespace Morvik
