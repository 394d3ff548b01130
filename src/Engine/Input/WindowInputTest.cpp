/*
 * Puts SDL events into the queue, runs a frame, and checks what the pointer, the back key and an
 * input field make of them. The fixture opens a window and connects its input before each test.
 * Its mouse and finger helpers also run the frame, so that a test can look at the pointer right
 * after calling them.
 */
#include "Engine/Input/WindowInput.h"

#include "Engine/Drawing/Screen.h"
#include "Engine/Input/BackKey.h"
#include "Engine/UI/InputField.h"
#include "Harness/EngineTest.h"

#include <SDL.h>

using namespace Engine;

namespace {

class WindowInputTest : public EngineTest {
protected:
    void SetUp() override {
        Screen::Current().TakePicture(); // from now on windows need no display
        ASSERT_TRUE(Screen::Current().Open("Test"));
        FollowWindowInput();
        // Tries numbers from 1 upwards until SDL knows a window by one. Without an open window
        // this would never end, so the opening is asserted before it.
        while (!SDL_GetWindowFromID(mWindow))
            mWindow++;
        int width, height;
        SDL_GetWindowSize(SDL_GetWindowFromID(mWindow), &width, &height);
        mSize = {static_cast<float>(width), static_cast<float>(height)};
    }
    // At a quarter of the window's width and height, from its top left.
    void Mouse(Uint32 type, Uint8 button, Uint32 device = 0) {
        SDL_Event event{};
        event.type = type;
        event.button = {type, 0, mWindow, device, button, 0, 1, 0, static_cast<int>(mSize.x / 4), static_cast<int>(mSize.y / 4)};
        SDL_PushEvent(&event);
        play.Frame();
    }
    void Finger(Uint32 type, SDL_TouchID device = 1) {
        SDL_Event event{};
        event.type = type;
        event.tfinger = {type, 0, device, 5, 0.5f, 0.25f, 0, 0, 1, mWindow};
        SDL_PushEvent(&event);
        play.Frame();
    }
    Pointer& pointer = Pointer::Current();
    Uint32 mWindow = 1;
    Vec2 mSize;
};

TEST_F(WindowInputTest, TheLeftButtonAndFingersPress) {
    Vec2 screen = Screen::Current().Size();
    // None of these three may press: the wrong button, a mouse event made from a finger, and a
    // finger event made from a mouse.
    Mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT);
    Mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, SDL_TOUCH_MOUSEID);
    Finger(SDL_FINGERDOWN, SDL_MOUSE_TOUCHID);
    EXPECT_FALSE(pointer.IsPressed());
    Mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT);
    EXPECT_TRUE(pointer.WasPressed());
    // The event lies a quarter below the top, which is three quarters up on the screen. The helper
    // cuts to whole window units, hence the tolerance.
    EXPECT_NEAR(pointer.Screen().x, screen.x / 4, 1);
    EXPECT_NEAR(pointer.Screen().y, screen.y * 3 / 4, 1);
    SDL_Event leaving{};
    // Left of the window and far below it, so both fractions are clamped to 0, the lower left
    // corner.
    leaving.motion = {SDL_MOUSEMOTION, 0, mWindow, 0, SDL_BUTTON_LMASK, -300, 9000, 0, 0};
    SDL_PushEvent(&leaving);
    play.Frame();
    EXPECT_EQ(pointer.Screen(), Vec2(0, 0));
    Mouse(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT);
    EXPECT_TRUE(pointer.WasReleased());

    Finger(SDL_FINGERDOWN);
    ASSERT_EQ(pointer.Touches().size(), 1u);
    EXPECT_EQ(pointer.Touches()[0].finger, 5);
    EXPECT_EQ(pointer.Screen(), screen * Vec2(0.5f, 0.75f));
    Finger(SDL_FINGERUP);
    EXPECT_FALSE(pointer.IsPressed());
}

TEST_F(WindowInputTest, TheBackKeyIsHeardOnceAPress) {
    Scene(R"({"name": "Screen", "SpriteRenderer": {}})");
    int presses = 0;
    BackKey::Current().Observe(At<SpriteRenderer>("Screen"), [&] { return ++presses > 0; });
    // The second event is what a held key repeats, and mustn't count as a press.
    for (Uint8 repeat : {0, 1}) {
        SDL_Event event{};
        event.key = {SDL_KEYDOWN, 0, mWindow, SDL_PRESSED, repeat, 0, 0, {SDL_SCANCODE_AC_BACK, SDLK_AC_BACK, 0, 0}};
        SDL_PushEvent(&event);
        play.Frame();
    }
    EXPECT_EQ(presses, 1);
}

TEST_F(WindowInputTest, WhatIsTypedReachesTheField) {
    // Debian 14's SDL crashes when a program sends a text, so another event becomes one on its way to the keyboard.
    Screen::Current().Listen([](const SDL_Event& event) {
        if (event.type == SDL_USEREVENT)
            const_cast<SDL_Event&>(event).text = {SDL_TEXTINPUT, 0, 0, "Zoë"};
    });
    Scene(R"({"name": "Name", "InputField": {}})");
    Keyboard::Current().Give(At<InputField>("Name"));
    EXPECT_TRUE(SDL_IsTextInputActive());
    SDL_Event text{}, key{};
    text.type = SDL_USEREVENT;
    key.key = {SDL_KEYDOWN, 0, mWindow, SDL_PRESSED, 0, 0, 0, {SDL_SCANCODE_BACKSPACE, SDLK_BACKSPACE, 0, 0}};
    SDL_PushEvent(&text);
    SDL_PushEvent(&key);
    play.Frame();
    // The backspace takes away the whole ë, though it has two bytes in UTF-8.
    EXPECT_EQ(At<InputField>("Name")->_Text, "Zo");
    SDL_StopTextInput(); // the player has closed the phone's keyboard with its back key
    // The field already has the keyboard, but giving it again must still turn text input back on.
    Keyboard::Current().Give(At<InputField>("Name"));
    EXPECT_TRUE(SDL_IsTextInputActive());
    Keyboard::Current().Give(nullptr);
    EXPECT_FALSE(SDL_IsTextInputActive());
}

} // namespace
