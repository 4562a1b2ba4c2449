// WebKit, and what it has changed since Debian 12: there pages belong to a context, later to a session.
#pragma once

#include <wpe/webkit.h>

#include <cstdlib>

// A view that leaves nothing of what it shows on the disk, and fetches no files.
inline WebKitWebView* NewView(WebKitWebViewBackend* backend, bool hasSandbox) {
#ifdef WEBKIT_TYPE_NETWORK_SESSION
    if (!hasSandbox) setenv("WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS", "1", 1);
    constexpr const char* property = "network-session";
    WebKitNetworkSession* pages = webkit_network_session_new_ephemeral();
#else
    constexpr const char* property = "web-context";
    WebKitWebContext* pages =
        webkit_web_context_new_with_website_data_manager(webkit_website_data_manager_new_ephemeral());
    webkit_web_context_set_sandbox_enabled(pages, hasSandbox);
#endif
    // Attachments would land in the player's folder of downloads without a word.
    const auto refuse = +[](void*, WebKitDownload* download) { webkit_download_cancel(download); };
    g_signal_connect(pages, "download-started", G_CALLBACK(refuse), nullptr);
    return WEBKIT_WEB_VIEW(g_object_new(WEBKIT_TYPE_WEB_VIEW, "backend", backend, property, pages, nullptr));
}

// Runs the body of an asynchronous function beside the page's own scripts.
inline void Ask(WebKitWebView* view, const char* body, GAsyncReadyCallback hear, void* data) {
#ifdef WEBKIT_TYPE_NETWORK_SESSION
    webkit_web_view_call_async_javascript_function(view, body, -1, nullptr, "game", nullptr, nullptr, hear, data);
#else
    webkit_web_view_run_async_javascript_function_in_world(view, body, nullptr, "game", nullptr, hear, data);
#endif
}

// Whether it has returned true.
inline bool IsYes(WebKitWebView* view, GAsyncResult* answer) {
#ifdef WEBKIT_TYPE_NETWORK_SESSION
    g_autoptr(JSCValue) value = webkit_web_view_call_async_javascript_function_finish(view, answer, nullptr);
    return value && jsc_value_to_boolean(value);
#else
    WebKitJavascriptResult* result = webkit_web_view_run_javascript_in_world_finish(view, answer, nullptr);
    const bool isYes = result && jsc_value_to_boolean(webkit_javascript_result_get_js_value(result));
    if (result) webkit_javascript_result_unref(result);
    return isYes;
#endif
}
