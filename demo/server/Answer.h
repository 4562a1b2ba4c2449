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

    // A page of a long list, and where it stands in it. Pages count from 1.
    template <class T>
    Answer& AddPage(int64_t page, int64_t size, int64_t total, const std::vector<T>& entries) {
        int64_t before = (page - 1) * size;
        return Add("perPage", size)
            .Add("total", total)
            .Add("currentPage", page)
            .Add("lastPage", std::max<int64_t>(1, (total + size - 1) / size))
            .Add("from", entries.empty() ? 0 : before + 1)
            .Add("to", before + int64_t(entries.size()))
            .Add("data", entries);
    }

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
