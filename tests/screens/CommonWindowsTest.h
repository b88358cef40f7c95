/*
 * Gives tests of common windows a small hub whose scene and catalogues are written here as text. A
 * test places a window on the canvas, works it by messages or clicks that wait for its motion, and
 * then looks at the messages, at `heard` or at the opened addresses. Message boxes come with
 * buttons that report themselves in `heard`.
 */
#pragma once

#include "core/helpers/ExtensionMethods.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "tests/ui/UiTest.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"
#include "ui/windows/MessageButton.h"

namespace Morvik {

// The records of the hub without its pages: each test places the common windows that it needs.
class CommonWindowsTest : public UiTest {
 protected:
  CommonWindowsTest()
      : UiTest({.project = "hub",
                .files = {{"Scenes/boot.json", R"({"objects": {"Services": {"template": "System/Services"},
                            "Camera": {"Camera": {"background": "background-top"}}}})"},
                          {"Catalogue/Bools.json",
                           R"({"class": "ReferenceBools", "items": [{"id": "bools.privacyPolicy"},
                            {"id": "bools.instagramOpen"}, {"id": "bools.settings.sound", "defaultValue": true},
                            {"id": "bools.settings.music"}, {"id": "bools.settings.vibration"}]})"},
                          {"Catalogue/Resources.json", R"({"class": "ReferenceResources", "items": [
                            {"id": "resources.gold", "defaultValue": 250, "icon": "UI/Icons/Coin"},
                            {"id": "resources.premium", "icon": "UI/Icons/Gem"}, {"id": "resources.registration"},
                            {"id": "resources.credits", "defaultValue": 1200}, {"id": "resources.time.daily"}]})"}}}) {
    client.Of<engine::Screen>().width = 405;  // small pictures are drawn sooner
    client.Of<engine::Screen>().height = 720;
    Request({Page::Base});
    driver.Frame();
    // The base page has been asked for by now; cleared so that a test sees only messages of its
    // own.
    messages.Clear();
  }

  // A template of UI/Windows/ on the canvas, under its own name; `changes` are members that differ.
  engine::SceneObject* Place(const std::string& name, const std::string& changes = "") {
    // The text is joined to JSON, so `changes` has to be members without outer braces. Name Shop
    // with "a": 1 gives {"template": "UI/Windows/Shop", "a": 1}.
    engine::SceneObject* object = client.Make(
        R"({"template": "UI/Windows/)" + name + "\"" + (changes.empty() ? "" : ", " + changes) + "}",
        ui->transform);
    // Gives the object a plain name by which a test can find it in a path.
    object->name = name;
    driver.Wait(0.3);
    return object;
  }
  // With the time that a window takes to open or close.
  void Send(Message message, const Params& parameters = {}) {
    ui->Reaction(message, parameters);
    driver.Wait(0.4);
  }
  void Choose(std::string_view path) {
    driver.Click(path);
    driver.Wait(0.5);
  }
  // Its buttons note their texts in `heard`.
  MessageBoxParams* Box(const std::string& title, const std::vector<std::string>& buttons,
                        float showTime = 0) {
    auto* box = New<MessageBoxParams>(title, "Something has happened.", "", buttons);
    box->SetShowTime(showTime);
    for (MessageButton* button : box->Buttons()) {
      // The first button is green and all others are red, which tells them apart in pictures.
      button->SetColorBG(button == box->Buttons().front() ? engine::Color(0.4f, 0.8f, 0.3f, 1)
                                                          : engine::Color(1, 0.4f, 0.4f, 1));
      button->SetLabelTextColor(engine::Color::White());
      // The text is copied when the handler is added, so a later change of the button does not
      // alter what is heard.
      button->OnClick().Add(ui, [this, text = button->Text()] { heard.push_back(text); });
    }
    return box;
  }
  const std::vector<std::string>& Addresses() { return client.Of<engine::Device>().OpenedAddresses(); }

  std::vector<std::string> heard;
};

}  // namespace Morvik
