#!/usr/bin/env python3
"""Packs the content that the build made into bundles for downloading, with the catalog that the game reads.

    pack.py CONTENT RULES OUT

Every file below CONTENT goes into the bundle of the first rule whose pattern fits its path. "{}" in a bundle's
name stands for what the pattern's group has found, so one rule makes a bundle for every song. RULES is a JSON
list of {"bundle": name, "files": pattern, "needs": [names], "labels": [labels]}.

A bundle is a tar file (look into it with `tar tvf`); the catalog knows where in it each file lies."""
import hashlib
import io
import json
import os
import re
import sys
import tarfile


def find_files(content):
    for folder, folders, names in os.walk(content, followlinks=True):  # finished parts of the world are links
        folders.sort()
        for name in sorted(names):
            yield os.path.relpath(os.path.join(folder, name), content)


def sort_into_bundles(paths, rules):
    """Bundle name -> (rule, paths)"""
    bundles = {}
    for path in paths:
        for rule in rules:
            found = re.search(rule["files"], path)
            if not found:
                continue
            if rule["bundle"]:  # a rule without a bundle keeps files out
                part = next((group for group in found.groups() if group), "")
                bundles.setdefault(rule["bundle"].replace("{}", part), (rule, []))[1].append(path)
            break
    return bundles


def make_bundle(content, paths):
    """The bytes of the tar file, and where in it each file lies. The same files always give the same bytes."""
    data = io.BytesIO()
    with tarfile.open(fileobj=data, mode="w", format=tarfile.USTAR_FORMAT) as tar:
        for path in paths:
            entry = tarfile.TarInfo(path)
            entry.size = os.path.getsize(os.path.join(content, path))
            with open(os.path.join(content, path), "rb") as source:
                tar.addfile(entry, source)
    with tarfile.open(fileobj=io.BytesIO(data.getvalue())) as tar:
        return data.getvalue(), {entry.name: (entry.offset_data, entry.size) for entry in tar}


def pack(content, rules, out):
    bundles = sort_into_bundles(find_files(content), rules)
    numbers = {name: number for number, name in enumerate(bundles)}
    catalog = {"bundles": [], "files": []}
    os.makedirs(out, exist_ok=True)
    for name, (rule, paths) in bundles.items():
        data, places = make_bundle(content, paths)
        sha256 = hashlib.sha256(data).hexdigest()
        file = f"{name}-{sha256[:8]}.tar"  # a changed bundle has a new name: no cache answers with the old one
        if not os.path.exists(os.path.join(out, file)):
            with open(os.path.join(out, file), "wb") as target:
                target.write(data)
        needs = [numbers[needed] for needed in rule.get("needs", []) if needed in numbers]
        catalog["bundles"].append({"file": file, "size": len(data), "sha256": sha256, "needs": needs})
        for path, (offset, size) in places.items():
            catalog["files"].append({"path": path, "bundle": numbers[name], "offset": offset, "size": size,
                                     "labels": rule.get("labels", [])})

    wanted = {bundle["file"] for bundle in catalog["bundles"]}
    for file in os.listdir(out):
        if file.endswith(".tar") and file not in wanted:
            os.remove(os.path.join(out, file))
    with open(os.path.join(out, "catalog_latest.json.new"), "w", encoding="utf-8") as target:
        json.dump(catalog, target, ensure_ascii=False, separators=(",", ":"))
    os.replace(os.path.join(out, "catalog_latest.json.new"), os.path.join(out, "catalog_latest.json"))


if __name__ == "__main__":
    content, rules, out = sys.argv[1:]
    with open(rules, encoding="utf-8") as source:
        pack(content, json.load(source), out)
