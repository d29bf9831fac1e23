#include "assets/CacheLedger.h"

#include <algorithm>

namespace AssetBundles {

void CacheLedger::Folder::Add(Entry entry) {
    if (const auto old = places.find(entry.name); old != places.end()) Take(old->second);
    total += entry.size;
    entries.push_back(std::move(entry));
    places.emplace(entries.back().name, std::prev(entries.end()));
}

CacheLedger::Entry CacheLedger::Folder::Take(std::list<Entry>::iterator place) {
    places.erase(place->name);
    total -= place->size;
    Entry entry = std::move(*place);
    entries.erase(place);
    return entry;
}

void CacheLedger::Fill(CachePriority iPriority, std::vector<Entry> oldestFirst) {
    Folder& folder = Of(iPriority);
    folder = {};
    for (Entry& entry : oldestFirst) folder.Add(std::move(entry));
}

const CacheLedger::Entry* CacheLedger::Find(std::string_view iName, CachePriority iPriority) const {
    const Folder& folder = Of(iPriority);
    const auto place = folder.places.find(iName);
    return place == folder.places.end() ? nullptr : &*place->second;
}

void CacheLedger::Touch(std::string_view iName, CachePriority iPriority) {
    Folder& folder = Of(iPriority);
    if (const auto place = folder.places.find(iName); place != folder.places.end())
        folder.entries.splice(folder.entries.end(), folder.entries, place->second);
}

void CacheLedger::Remove(std::string_view iName, CachePriority iPriority) {
    Folder& folder = Of(iPriority);
    if (const auto place = folder.places.find(iName); place != folder.places.end()) folder.Take(place->second);
}

int64_t CacheLedger::Room() const { return std::min(limit_ - GetCacheFileSizeTotal(), storageFree_) - sizeWriting_; }

std::optional<CacheLedger::Reservation> CacheLedger::ReserveFileWrite(int64_t iSize) {
    Reservation reservation;
    reservation.size = iSize;
    int64_t room = Room();
    if (iSize >= room) {
        std::vector<std::list<Entry>::iterator> leaving;
        for (auto entry = low_.entries.begin(); room <= iSize; ++entry) {
            if (entry == low_.entries.end()) return std::nullopt;
            if (IsLocked(entry->name)) continue;
            room += entry->size;
            leaving.push_back(entry);
        }
        for (const auto& entry : leaving) {
            storageFree_ += entry->size;
            reservation.evicted.push_back(low_.Take(entry));
        }
        reservation.surplus = room - iSize;
    }
    sizeWriting_ += reservation.size + reservation.surplus;
    return reservation;
}

// Ends the reservation. Its size counts as used from now on.
void CacheLedger::Release(const Reservation& reservation) {
    storageFree_ -= reservation.size;
    sizeWriting_ -= reservation.size + reservation.surplus;
}

void CacheLedger::CompleteFileWrite(const Reservation& iReservation, CachePriority iPriority, Entry iEntry) {
    Release(iReservation);
    Of(iPriority).Add(std::move(iEntry));
}

// A failed write may mean that the disk is fuller than assumed, so until the next measurement the size counts as used here, too.
void CacheLedger::ErrorWriteFile(const Reservation& iReservation) { Release(iReservation); }

}  // namespace AssetBundles
