#!/usr/bin/python3
"""Gives a font digits of one width, so that sums don't tremble while they count:  even_digits.py FROM TO"""
import sys

from fontTools.ttLib import TTFont

font = TTFont(sys.argv[1])
features = font["GSUB"].table.FeatureList.FeatureRecord
tabular = next(record.Feature for record in features if record.FeatureTag == "tnum")
lookup = font["GSUB"].table.LookupList.Lookup[tabular.LookupListIndex[0]]
even = lookup.SubTable[0].mapping
for table in font["cmap"].tables:
    for code, glyph in table.cmap.items():
        table.cmap[code] = even.get(glyph, glyph)
font.save(sys.argv[2])
