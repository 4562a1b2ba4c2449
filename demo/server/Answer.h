// The body of a successful answer, member by member.
#pragma once

#include "engine/data/Json.h"

namespace demo {

class Answer {
  public:
    template <class T>
    Answer& Add(std::string_view name, const T& value) {
        _text += _text.empty() ? "{\"" : ",\"";
        _text.append(name).append("\":").append(engine::WriteJson(value));
        return *this;
    }
    Answer& Add(std::string_view name, const char* value) { return Add(name, std::string(value)); }

    template <class T>
    void Set(const T& record) {
        _text = engine::WriteJson(record), _whole = true;
    }

    std::string Text() const { return _whole ? _text : _text.empty() ? "{}" : _text + '}'; }

  private:
    std::string _text;
    bool _whole = false;
};

}  // namespace demo
