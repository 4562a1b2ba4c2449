/*
 * Makes services on demand and fills Inject fields after construction. Each field enters itself in
 * the current scope, and Fill later looks up its tag through Find, which may construct further
 * services with scopes of their own.
 */
#include "engine/core/Container.h"

namespace engine {

detail::InjectBase::InjectBase(const void* tag, const char* signature) : _tag(tag), _signature(signature) {
    if (InjectScope* scope = InjectScope::_current) scope->_fields.push_back(this);
}

void InjectScope::Fill(Container& container) {
    // Closed before the look-ups, so that fields constructed during them do not join the list
    // being walked.
    Close();
    for (detail::InjectBase* field : _fields) {
        field->_service = container.Find(field->_tag);
        if (!field->_service)
            throw std::runtime_error(std::string("nobody provides the service of the field made by ") +
                                     field->_signature);
    }
}

void* Container::Find(const void* tag) {
    const auto found = _entries.find(tag);
    if (found == _entries.end()) return _outer ? _outer->Find(tag) : nullptr;
    if (found->second.other) return found->second.other();
    // Two services may hold Inject fields of each other, since Bind calls Keep before Fill and the
    // second look-up finds the instance. Only a request from within the constructor meets making
    // already set.
    if (!found->second.service) {
        if (std::exchange(found->second.making, true))
            throw std::runtime_error("a service needs itself in its constructor");
        const auto make = found->second.make;
        make();
    }
    // Looked up anew: making a service may add entries, and a rehash invalidates the iterator.
    return _entries[tag].service;
}

void Container::Keep(const void* tag, void* service, std::shared_ptr<void> owner) {
    _entries[tag].service = service;
    _owned.push_back(std::move(owner));
}

void Container::Initialize() {
    // Indexes stay valid if a constructor binds more services. The first pass completes before any
    // Initialize() runs from here.
    for (size_t i = 0; i < _order.size(); ++i) Find(_order[i]);
    for (size_t i = 0; i < _order.size(); ++i)
        if (const auto initialize = _entries[_order[i]].initialize) initialize();
}

void Container::Clear() {
    _entries.clear();
    _order.clear();
    while (!_owned.empty()) _owned.pop_back();
}

}  // namespace engine
