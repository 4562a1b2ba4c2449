// What the player types into a page: whole texts instead of keys, so that every language can be written.
#pragma once

#include <wpe/webkit.h>

#include <string>

// `tell` hears whether a text field has the attention.
WebKitInputMethodContext* NewTextInput(void (*tell)(bool isTyping));
void Commit(WebKitInputMethodContext* input, const std::string& text);
// Shown in the field, but not a part of it yet. Empty ends it.
void Compose(WebKitInputMethodContext* input, const std::string& text);
