#include "engine/web/browser/TextInput.h"

namespace {

struct TextInput {
    WebKitInputMethodContext parent;
    void (*tell)(bool isTyping);
    std::string* composed;
};
struct TextInputClass {
    WebKitInputMethodContextClass parent;
};
G_DEFINE_TYPE(TextInput, text_input, WEBKIT_TYPE_INPUT_METHOD_CONTEXT)

TextInput& Of(WebKitInputMethodContext* input) { return *reinterpret_cast<TextInput*>(input); }

void text_input_init(TextInput* input) { input->composed = new std::string; }

void text_input_class_init(TextInputClass* type) {
    type->parent.notify_focus_in = [](WebKitInputMethodContext* input) { Of(input).tell(true); };
    type->parent.notify_focus_out = [](WebKitInputMethodContext* input) { Of(input).tell(false); };
    type->parent.get_preedit = [](WebKitInputMethodContext* input, char** text, GList** underlines, guint* cursor) {
        const std::string& composed = *Of(input).composed;
        const auto letters = guint(g_utf8_strlen(composed.c_str(), -1));
        if (text) *text = g_strdup(composed.c_str());
        if (underlines) *underlines = g_list_prepend(nullptr, webkit_input_method_underline_new(0, letters));
        if (cursor) *cursor = letters;
    };
}

}  // namespace

WebKitInputMethodContext* NewTextInput(void (*tell)(bool isTyping)) {
    auto* input = static_cast<TextInput*>(g_object_new(text_input_get_type(), nullptr));
    input->tell = tell;
    return &input->parent;
}

void Commit(WebKitInputMethodContext* input, const std::string& text) {
    Compose(input, "");
    g_signal_emit_by_name(input, "committed", text.c_str());
}

void Compose(WebKitInputMethodContext* input, const std::string& text) {
    std::string& composed = *Of(input).composed;
    if (composed == text) return;
    if (composed.empty()) g_signal_emit_by_name(input, "preedit-started");
    composed = text;
    g_signal_emit_by_name(input, "preedit-changed");
    if (composed.empty()) g_signal_emit_by_name(input, "preedit-finished");
}
