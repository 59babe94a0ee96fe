#!/usr/bin/env python3
"""Makes the short sounds from the band's instruments, sweeps and noise.

apt-get install vorbis-tools python3-numpy python3-scipy
effects.py [NAME…]
"""
import sys

import numpy as np
from scipy import signal

import audio
import band
from audio import RATE
from band import time

rng = np.random.default_rng(3)

QUIET, NORMAL, LOUD = -24, -18.5, -16
SEASONS = "carnival", "beach", "jungle", "winter", "candy", "space"


def key(name):
    return 440 * 2 ** (({"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}[name[0]] + name.count("#") - name.count("b") + 12 * int(name[-1]) - 57) / 12)


def mix(*parts):
    """Sounds, or pairs of a sound and when it begins."""
    parts = [part if isinstance(part, tuple) else (part, 0) for part in parts]
    whole = np.zeros(max(len(sound) + int(at * RATE) for sound, at in parts))
    for sound, at in parts:
        whole[int(at * RATE):int(at * RATE) + len(sound)] += sound
    return whole


def notes(instrument, names, step=0.07, length=0.3, force=0.8):
    """One after the other; those joined by + at once."""
    return mix(*((getattr(band, instrument)(key(name), length, force), number * step) for number, names in enumerate(names.split()) for name in names.split("+")))


def sweep(start, end, seconds, curve=1.0):
    t = time(seconds)
    frequency = start * (end / start) ** ((t / seconds) ** curve)
    return np.sin(2 * np.pi * np.cumsum(frequency) / RATE) * np.minimum(1, t / 0.005) * np.cos(np.pi / 2 * t / seconds) ** 0.7


def swish(start, end, seconds, peak=0.5, width=0.7):
    """Air that moves: noise around a pitch that rises or falls."""
    noise, out = rng.standard_normal(int(seconds * RATE)), []
    state = np.zeros((1, 2))
    for at in range(0, len(noise), 256):
        middle = start * (end / start) ** (at / len(noise))
        filter = signal.butter(1, [middle * (1 - width / 2), min(20000, middle * (1 + width))], "band", fs=RATE, output="sos")
        part, state = signal.sosfilt(filter, noise[at:at + 256], zi=state)
        out.append(part)
    x = np.linspace(0, 1, len(noise))
    return np.concatenate(out) * np.where(x < peak, x / peak, (1 - x) / (1 - peak)) ** 1.6 * 2


def sparkle(count, seconds, low=76, high=100):
    """Small bells, here and there."""
    scale = [n for n in range(low, high) if n % 12 in (0, 2, 4, 7, 9)]
    return mix(*((band.bell(440 * 2 ** ((rng.choice(scale) - 69) / 12), 0.2, 0.5) * rng.uniform(0.3, 1), seconds * (n + rng.uniform(0, 0.7)) / count) for n in range(count)))


def thud(pitch=70, seconds=0.25):
    t = time(seconds)
    return np.sin(2 * np.pi * (pitch * t + pitch / 45 * (1 - np.exp(-40 * t)))) * np.exp(-16 * t)


def crack(low=900, high=7000, seconds=0.12, fall=45):
    return band.noise(seconds, low, high) * np.exp(-fall * time(seconds))


def coins(count, seconds):
    """Each a pair of thin rings, as metal on metal."""
    def coin():
        t, f = time(0.35), rng.uniform(2500, 3600)
        return sum(a * np.exp(-d * t) * np.sin(2 * np.pi * r * f * t) for r, a, d in ((1, 0.6, 16), (1.51, 0.5, 20), (2.27, 0.3, 28))) * np.minimum(1, t / 0.001)
    return mix(*((coin() * rng.uniform(0.4, 1), seconds * (n / count) ** 0.85) for n in range(count)))


def roll(seconds, start=14, end=26, sound=None):
    """Beats that come ever faster."""
    at, beats = 0.0, []
    while at < seconds:
        beats.append(((crack(700, 6000, 0.08, 50) if sound is None else sound) * (0.35 + 0.65 * at / seconds), at))
        at += 1 / (start + (end - start) * at / seconds)
    return mix(*beats)


def clapping(seconds, hands=90):
    ends = np.sort(rng.uniform(0, seconds, hands))
    return mix(*((crack(rng.uniform(700, 1200), rng.uniform(3000, 6000), 0.07, 70) * rng.uniform(0.2, 0.9) * np.sin(np.pi * min(0.95, at / seconds + 0.15)), at) for at in ends))


def damped(sound, fall):
    """Rings on for less long."""
    return sound * np.exp(-fall * time((len(sound) + 0.5) / RATE))


def fanfare(names, step=0.11, last=0.9):
    """Brass on its way up to a chord that stays."""
    *way, end = names.split()
    return mix(*((band.brass(key(name), step * 0.9, 0.8), number * step) for number, name in enumerate(way)), *((band.brass(key(name), last, 0.8) * 0.6, len(way) * step) for name in end.split("+")),
               (band.drum("crash") * 0.6, len(way) * step), (sparkle(10, 0.9) * 0.25, len(way) * step))


def chest(tier):
    """The better it is, the longer it creaks and the richer it rings."""
    t = time(0.22 + 0.05 * tier)
    creak = signal.sawtooth(2 * np.pi * np.cumsum(70 + 60 * t / t[-1] + 12 * rng.standard_normal(len(t))) / RATE)
    creak = signal.sosfilt(signal.butter(2, [500, 1800], "band", fs=RATE, output="sos"), creak) * np.sin(np.pi * t / t[-1]) * 0.5
    chords = ("C5 E5 G5", "C5 E5 G5 C6", "D5 F#5 A5 D6", "E5 G#5 B5 E6", "F5 A5 C6 E6 F6", "G5 B5 D6 F#6 G6 B6")
    opened = len(t) / RATE
    return mix(creak, (thud(110) * 0.8, opened), (notes("bell", chords[tier - 1], 0.07, 0.5) * 0.6, opened + 0.05), (coins(3 * tier, 0.2 + 0.08 * tier) * 0.3, opened + 0.1),
               (sparkle(4 * tier, 0.3 + 0.12 * tier) * 0.25, opened + 0.15))


def badge(fanfare):
    """Something hops in, shakes harder and harder, and bursts a second after its beginning."""
    return mix(swish(300, 2600, 0.25, 0.7) * 0.7, (sweep(330, 760, 0.14, 0.7) * 0.5, 0.06), (band.drum("conga") * 0.7, 0.3), *((crack(900, 5000, 0.04, 90) * (0.2 + 0.05 * n), 0.5 + 0.045 * n) for n in range(11)),
               (sweep(220, 1500, 0.5, 1.4) * 0.3, 0.5), (thud(75, 0.35) * 1.1, 1), (crack(400, 8000, 0.3, 16) * 0.7, 1), (fanfare, 1))


def bars_left(left):
    return mix(notes("marimba", {5: "E5", 4: "F5", 3: "G5", 2: "A5", 1: "C6 C6"}[left], 0.12), notes("bell", {5: "E6", 4: "F6", 3: "G6", 2: "A6", 1: "C7 C7"}[left], 0.12) * 0.4)


def season(theme, won):
    """Each has its own instrument, and is heard before it."""
    instrument, tune, place = {
        "carnival": ("accordion", "C5 E5 G5 C6", lambda: clapping(0.9, 60) * 0.3),
        "beach": ("reed", "D5 F5 A5 D6", lambda: swish(250, 900, 1.1, 0.5, 1.3) * 0.8),
        "jungle": ("marimba", "F4 A4 C5 F5", lambda: roll(0.7, 8, 15, band.drum("conga")) * 0.7),
        "winter": ("vibes", "E5 G#5 B5 E6", lambda: sparkle(16, 0.9) * 0.5),
        "candy": ("pizzicato", "G4 C5 E5 G5", lambda: mix(*((sweep(380 + 90 * n, 900 + 160 * n, 0.08, 0.6) * 0.4, 0.11 * n) for n in range(5)))),
        "space": ("strings", "E4 B4 E5 G5", lambda: mix(sweep(300, 1700, 0.9) * 0.25, (sparkle(10, 0.8, 84, 105) * 0.4, 0.3))),
    }[theme]
    if not won:
        return mix(place(), (notes(instrument, tune, 0.1, 0.5), 0.2))
    return mix(place(), (notes(instrument, f"{tune} {tune.replace(' ', '+')}", 0.12, 0.9), 0.1), (band.drum("crash") * 0.4, 0.58), (coins(14, 0.9) * 0.25, 0.6), (sparkle(12, 1) * 0.25, 0.6))


EFFECTS = {
    # what every screen does
    "kit/tap": (-25.8, lambda: mix(sweep(900, 520, 0.05, 0.5) * 0.8, crack(2200, 8000, 0.02, 220) * 0.4)),
    "kit/back": (-22.6, lambda: mix(sweep(620, 330, 0.09, 0.6) * 0.8, crack(1800, 7000, 0.025, 180) * 0.4)),
    "kit/count": (-27.3, lambda: mix(band.marimba(key("A6"), 0.05, 0.4)[:2200] * np.exp(-60 * time(2200 / RATE + 1e-5)[:2200]), crack(3000, 9000, 0.015, 260) * 0.3)),
    "kit/error": (NORMAL, lambda: notes("marimba", "E4+Bb4 C4+F#4", 0.13, 0.25)),
    "kit/whoosh": (-20, lambda: swish(500, 2600, 0.45, 0.5)),
    "kit/coin": (NORMAL, lambda: damped(mix(coins(1, 0.1), (notes("bell", "B6 E7", 0.06, 0.35) * 0.5, 0.02)), 6)), # many of them at once
    "kit/win": (LOUD, lambda: mix(fanfare("G4 C5 E5 G5 C5+E5+G5+C6", 0.11, 1.5), (sparkle(16, 1.2) * 0.25, 0.45), (band.drum("crash") * 0.35, 0.44))),
    "kit/chime": (NORMAL, lambda: notes("bell", "G5 C6", 0.09)),
    "kit/tab": (QUIET, lambda: mix(notes("marimba", "A5") * 0.8, crack(2000, 9000, 0.03, 160) * 0.3)),
    "kit/toggle-on": (QUIET, lambda: notes("marimba", "E5 A5", 0.06)),
    "kit/toggle-off": (QUIET, lambda: notes("marimba", "A5 E5", 0.06)),
    "kit/tooltip": (QUIET, lambda: mix(sweep(500, 1150, 0.09), (notes("marimba", "E6") * 0.4, 0.05))),
    "kit/window-in": (QUIET, lambda: mix(swish(400, 2400, 0.28, 0.7), (notes("marimba", "C5+G5") * 0.35, 0.18))),
    "kit/window-out": (QUIET, lambda: swish(2200, 350, 0.24, 0.25)),
    "kit/whoosh-in": (NORMAL, lambda: swish(300, 3400, 0.38, 0.75)),
    "kit/whoosh-out": (NORMAL, lambda: swish(3200, 280, 0.38, 0.25)),
    "kit/letter": (QUIET, lambda: mix(band.marimba(key("D6"), 0.1, 0.4)[:2600] * np.exp(-70 * time(2600 / RATE + 1e-5)[:2600]), crack(2500, 8000, 0.02, 200) * 0.2)),
    "kit/pop": (QUIET, lambda: sweep(320, 1000, 0.08, 0.6)),
    "kit/hop": (QUIET, lambda: sweep(330, 720, 0.16, 0.7)),
    "kit/drop": (NORMAL, lambda: mix(sweep(900, 260, 0.16) * 0.5, (thud(85), 0.14))),
    "kit/page": (QUIET, lambda: mix(swish(1200, 4200, 0.2, 0.6, 1.2), (crack(1500, 6000, 0.05, 90) * 0.4, 0.14))),
    "kit/flip": (QUIET, lambda: mix(swish(900, 3800, 0.13, 0.8), (crack(1200, 7000, 0.05, 100) * 0.7, 0.11))),
    "kit/burst": (NORMAL, lambda: mix(thud(120, 0.15) * 0.6, swish(3500, 900, 0.4, 0.05), sparkle(8, 0.4) * 0.35)),
    "kit/sparkle": (QUIET, lambda: sparkle(12, 0.6)),
    "kit/coins": (NORMAL, lambda: coins(14, 0.7)),
    "kit/gem": (NORMAL, lambda: notes("bell", "E6 B6 E7", 0.05, 0.3)),
    "kit/gems": (NORMAL, lambda: mix(notes("bell", "E6 B6 E7 G#6 B6 E7", 0.07, 0.3), sparkle(8, 0.6, 88, 105) * 0.3)),
    "kit/star": (NORMAL, lambda: mix(notes("bell", "A5 E6 A6", 0.06), (sparkle(6, 0.4, 90, 106) * 0.3, 0.12))),
    "kit/claim": (NORMAL, lambda: mix(notes("marimba", "C5 G5 C6", 0.06), notes("bell", "C6 G6 C7", 0.06) * 0.4)),
    "kit/reward": (NORMAL, lambda: mix(notes("marimba", "G4 C5 E5 G5 C6", 0.07), (notes("bell", "E6+G6+C7", 0.1, 0.8) * 0.45, 0.32), (sparkle(8, 0.6) * 0.2, 0.35))),
    "kit/jackpot": (LOUD, lambda: mix(fanfare("G4 G4 C5 E5 G5 C5+E5+G5+C6", 0.1, 1.2), (coins(26, 1.6) * 0.3, 0.5), (clapping(1.8) * 0.25, 0.6))),
    "kit/cheer": (NORMAL, lambda: mix(clapping(1.8, 150), (swish(900, 1500, 1.6, 0.4, 0.5) * 0.3, 0.1))),
    "kit/locked": (NORMAL, lambda: mix(crack(600, 3500, 0.07, 60), (crack(600, 3500, 0.07, 60) * 0.8, 0.09), thud(140, 0.1) * 0.5)),
    "kit/unlock": (NORMAL, lambda: mix(crack(1200, 6000, 0.06, 70), (thud(150, 0.1) * 0.5, 0.08), (notes("bell", "D5 A5 D6 F#6", 0.07, 0.5) * 0.7, 0.14))),
    "kit/tick": (QUIET, lambda: mix(band.drum("block") * 0.8, crack(2500, 8000, 0.02, 180) * 0.3)),
    "kit/time-up": (NORMAL, lambda: notes("bell", "A5 A5 A5 E5", 0.13, 0.3)),
    "kit/fill": (QUIET, lambda: mix(*((band.marimba(key("C5") * 2 ** (n / 12), 0.1, 0.5) * (0.4 + 0.05 * n), 0.045 * n) for n in range(0, 13)))),
    "kit/full": (NORMAL, lambda: notes("bell", "C6+E6 G6+C7", 0.1, 0.6)),
    "kit/mascot-in": (NORMAL, lambda: mix(swish(500, 2600, 0.26, 0.7) * 0.7, (sweep(420, 840, 0.11, 0.7) * 0.5, 0.2), (sweep(560, 1120, 0.11, 0.7) * 0.5, 0.32))),
    "kit/message": (NORMAL, lambda: notes("vibes", "E5 B5", 0.1, 0.2)),
    "albums/tear": (NORMAL, lambda: mix(swish(900, 5200, 0.34, 0.75) * 0.8, *((crack(1600 + 130 * n, 8000, 0.035, 140) * 0.55, 0.03 + 0.022 * n) for n in range(13)), (sparkle(7, 0.5) * 0.5, 0.36))),
    # the round
    "bingo/ball": (LOUD, lambda: mix(thud(130, 0.12) * 0.6, (notes("vibes", "G5 D6", 0.07, 0.6), 0.03), (swish(700, 2400, 0.2, 0.5) * 0.25, 0))),
    "bingo/daub": (-19, lambda: damped(mix(thud(170, 0.1) * 0.7, crack(700, 4500, 0.05, 80) * 0.8, (notes("marimba", "G5") * 0.5, 0.01)), 12)), # over soon: a ball is called meanwhile
    "bingo/bingo": (LOUD, lambda: mix(fanfare("C5 E5 G5 C5+E5+G5+C6", 0.09, 1.5), (notes("bell", "C6 E6 G6 C7", 0.07, 0.7) * 0.4, 0.27), (clapping(1.6) * 0.25, 0.4), (band.drum("crash") * 0.35, 0.27))),
    "bingo/way-in": (NORMAL, lambda: mix(swish(250, 3200, 1.3, 0.85) * 0.7, roll(1.2, 9, 22, band.drum("tom")[:9000] * np.linspace(1, 0, 9000)) * 0.35, notes("vibes", "G4 C5 D5 E5 G5 C6 D6 E6", 0.15, 0.4) * 0.5,
                                         (notes("brass", "C5+E5+G5", 0.1, 0.7) * 0.6, 1.25), (band.drum("crash") * 0.5, 1.25), (sparkle(14, 1) * 0.3, 1.3))),
    "bingo/card-in": (NORMAL, lambda: mix(swish(500, 2800, 0.3, 0.75), (thud(110, 0.14) * 0.7, 0.26))),
    "bingo/item-in": (NORMAL, lambda: mix(sweep(420, 950, 0.09, 0.6) * 0.7, (notes("bell", "G5") * 0.4, 0.05))),
    "bingo/go": (LOUD, lambda: mix(notes("brass", "C5+E5+G5", 0.1, 0.5), band.drum("crash") * 0.6, thud(70) * 0.8)),
    "bingo/daub-wrong": (NORMAL, lambda: mix(notes("reed", "Eb4 D4", 0.09, 0.12) * 0.8, thud(95, 0.15))),
    "bingo/daub-free": (NORMAL, lambda: mix(notes("marimba", "E5 A5 C#6", 0.05), sparkle(5, 0.3) * 0.3)),
    "bingo/daub-double": (NORMAL, lambda: mix(thud(110, 0.12), (thud(130, 0.12), 0.1), notes("marimba", "C5 G5", 0.1), notes("bell", "C6 G6", 0.1) * 0.4)),
    "bingo/daub-triple": (NORMAL, lambda: mix(*((thud(105 + 15 * n, 0.12), 0.09 * n) for n in range(3)), notes("marimba", "C5 E5 G5", 0.09), notes("bell", "C6 E6 G6", 0.09) * 0.4)),
    "bingo/daub-wild": (NORMAL, lambda: mix(notes("vibes", "C5 D5 E5 F#5 G#5 A#5 C6", 0.055, 0.3), sparkle(12, 0.8) * 0.35)),
    "bingo/daub-diamond": (NORMAL, lambda: mix(notes("bell", "B5 E6 G#6 B6", 0.045, 0.4), sparkle(10, 0.5, 92, 107) * 0.35, thud(120, 0.1) * 0.5)),
    "bingo/experience": (NORMAL, lambda: mix(sweep(300, 1500, 0.35, 0.8) * 0.35, (notes("bell", "D6+A6", 0.1, 0.5), 0.25))),
    "bingo/power-charge": (QUIET, lambda: mix(sweep(260, 520, 0.14), notes("pluck", "A4 E5", 0.05) * 0.5)),
    "bingo/power-ready": (NORMAL, lambda: mix(notes("piano", "A4 E5 A5 C#6", 0.06, 0.4), (sparkle(6, 0.4) * 0.3, 0.2))),
    "bingo/power-used": (NORMAL, lambda: mix(swish(500, 4200, 0.32, 0.6), (notes("brass", "A4+E5", 0.1, 0.18) * 0.5, 0.08), (thud(90, 0.2), 0.08))),
    "bingo/claim-ready": (NORMAL, lambda: notes("bell", "G5 B5 D6 G6", 0.06, 0.4)),
    "bingo/bingo-false": (NORMAL, lambda: mix(notes("brass", "F4 E4 Eb4 D4", 0.16, 0.15), (thud(65, 0.4), 0.5))),
    "bingo/blackout": (LOUD, lambda: mix(roll(0.7) * 0.35, (fanfare("C5 C5 C5 F5 A5 F5+A5+C6+F6", 0.1, 1.5), 0.6), (clapping(2.2, 160) * 0.3, 1.2), (coins(24, 1.5) * 0.25, 1.2))),
    "bingo/first-place": (LOUD, lambda: mix(fanfare("D5 D5 G5 G5+B5+D6", 0.12, 1.1), (clapping(1.4) * 0.25, 0.5))),
    "bingo/place": (NORMAL, lambda: mix(sweep(400, 800, 0.08) * 0.6, (notes("marimba", "D5 G5", 0.08), 0.04))),
    "bingo/few-left": (NORMAL, lambda: mix(notes("brass", "A4+C5 A4+C5 E5+A5", 0.14, 0.13), band.drum("tom"), (band.drum("tom"), 0.14), (band.drum("tom"), 0.28))),
    **{f"bingo/left-{left}": (NORMAL, lambda left=left: bars_left(left)) for left in range(1, 6)},
    "bingo/over": (LOUD, lambda: mix(notes("brass", "G5+E5 E5+C5 C5+G4", 0.2, 0.2), (band.drum("crash") * 0.5, 0.4), (thud(60, 0.5), 0.4))),
    "bingo/fire-card": (NORMAL, lambda: mix(swish(300, 1500, 0.9, 0.25, 1.4), roll(0.8, 12, 20, crack(300, 2500, 0.05, 80)) * 0.3, (notes("brass", "E4+B4", 0.1, 0.3) * 0.3, 0.1))),
    "bingo/swing": (NORMAL, lambda: mix(swish(400, 3000, 0.3, 0.85), (crack(900, 6000, 0.06, 90) * 1.2, 0.26), (band.drum("block"), 0.26))),
    "bingo/shot-magnet": (NORMAL, lambda: mix(sum(sweep(f, f * 2.4, 0.5) for f in (110, 166, 221)) * 0.3, (band.bell(key("E5"), 0.3, 0.8), 0.42))),
    "bingo/shot-cosmic": (NORMAL, lambda: mix(sweep(1800, 300, 0.6) * 0.4, sweep(2300, 420, 0.65) * 0.3, (sparkle(14, 0.7, 80, 105) * 0.4, 0.2), (thud(60, 0.4), 0.5))),
    "bingo/puzzle-piece": (NORMAL, lambda: mix(notes("vibes", "F5 A5 C6", 0.07, 0.4), sparkle(6, 0.4) * 0.3)),
    # what was won
    **{f"rewards/chest-{tier}": (LOUD if tier > 3 else NORMAL, lambda tier=tier: chest(tier)) for tier in range(1, 7)},
    "rewards/chest-jackpot": (LOUD, lambda: mix(roll(0.6) * 0.35, (chest(6), 0.5), (fanfare("C5 E5 G5 C6 C5+E5+G5+C6", 0.09, 1.2) * 0.8, 0.95))),
    "rewards/gift": (NORMAL, lambda: mix(swish(1500, 5000, 0.3, 0.5, 1.4) * 0.7, (sweep(350, 1050, 0.1, 0.6), 0.28), (notes("bell", "G5 C6 E6", 0.06, 0.4) * 0.7, 0.34))),
    "rewards/doubler": (NORMAL, lambda: mix(sweep(300, 900, 0.2) * 0.4, (notes("brass", "C5+G5 C6+G5", 0.12, 0.14) * 0.7, 0.15), (sparkle(6, 0.4) * 0.3, 0.3))),
    "rewards/gumball": (NORMAL, lambda: mix(*((band.drum("conga") * (1 - 0.13 * n) * 0.7, 0.9 * (1 - 0.72 ** n)) for n in range(6)), (notes("marimba", "G5 C6", 0.07), 0.8))),
    "levels/level-up": (LOUD, lambda: mix(fanfare("C5 E5 G5 C6 E5+G5+C6", 0.1, 1.1), notes("bell", "C6 E6 G6 C7 E7", 0.1, 0.5) * 0.35)),
    "levels/badge": (LOUD, lambda: badge(mix(fanfare("C5 E5 G5 C6 E5+G5+C6", 0.09, 1.1), notes("bell", "C6 E6 G6 C7 E7", 0.09, 0.5) * 0.35))),
    "vip/tier": (LOUD, lambda: badge(mix(fanfare("D5 A5 F#5 D6 F#5+A5+D6", 0.12, 1.4), notes("bell", "D6 A6 F#6 D7 A7", 0.12, 0.6) * 0.4, (sparkle(18, 1.6) * 0.3, 0.4)))),
    "episodes/path": (NORMAL, lambda: mix(*((band.pluck(key("D4") * 2 ** (n / 12), 0.2, 0.7) * 0.7, 0.1 * i) for i, n in enumerate((0, 2, 4, 7, 9, 12, 14, 16))))),
    "episodes/podium": (NORMAL, lambda: mix(swish(2500, 400, 0.3, 0.6) * 0.6, (thud(55, 0.5) * 1.2, 0.28), (crack(300, 2000, 0.2, 25) * 0.5, 0.28))),
    "episodes/puzzle-place": (NORMAL, lambda: mix(crack(700, 4000, 0.05, 90), thud(160, 0.1), (notes("marimba", "G5") * 0.4, 0.03))),
    "episodes/puzzle-complete": (LOUD, lambda: mix(notes("vibes", "F4 A4 C5 F5 A5 C6 F6", 0.08, 0.8), (fanfare("F5+A5+C6", 0.1, 1.1) * 0.7, 0.56))),
    "lobby/zoom-in": (NORMAL, lambda: mix(swish(250, 2800, 0.5, 0.6), notes("vibes", "C5 G5", 0.15, 0.3) * 0.3)),
    "lobby/zoom-out": (NORMAL, lambda: mix(swish(2800, 250, 0.5, 0.4), notes("vibes", "G5 C5", 0.15, 0.3) * 0.3)),
    "pregame/cards": (QUIET, lambda: mix(*((crack(1000, 5500, 0.05, 90), 0.05 * n) for n in range(3)), (notes("marimba", "E5") * 0.4, 0.1))),
    **{f"pregame/boost-{level}": (NORMAL, lambda level=level: notes("vibes", " ".join("C5 E5 G5 C6 E6 G6".split()[:level]), 0.06, 0.3)) for level in range(1, 7)},
    "pregame/play": (LOUD, lambda: mix(notes("brass", "G4+C5 C5+E5+G5", 0.12, 0.25), (band.drum("crash") * 0.4, 0.12), (sparkle(6, 0.5) * 0.2, 0.15))),
    # features
    **{f"bonuses/pinata-hit-{n}": (NORMAL, lambda n=n: mix(crack(400 + 100 * n, 4500, 0.1, 45) * 1.2, thud(100 + 18 * n, 0.16), (coins(n + 1, 0.15) * 0.25, 0.04))) for n in range(1, 4)},
    "bonuses/pinata-break": (LOUD, lambda: mix(crack(250, 8000, 0.4, 14) * 1.2, thud(70, 0.4), (fanfare("G5 C5+E5+G5", 0.1, 0.8) * 0.7, 0.2), (coins(24, 1.4) * 0.5, 0.1))),
    "bonuses/pig-coin": (NORMAL, lambda: mix(coins(1, 0.1), (band.drum("conga") * 0.6, 0.09), (sweep(260, 190, 0.12) * 0.3, 0.1))),
    "bonuses/pig-break": (LOUD, lambda: mix(crack(1500, 12000, 0.35, 16), *((crack(2500, 12000, 0.08, 50) * 0.6, 0.06 * n) for n in range(1, 6)), (coins(30, 1.4) * 0.7, 0.08))),
    "shop/purchase": (LOUD, lambda: mix(crack(1500, 7000, 0.05, 90), (notes("bell", "E6+B6", 0.1, 0.8), 0.1), (coins(10, 0.5) * 0.4, 0.15))),
    "shop/offer": (NORMAL, lambda: mix(notes("vibes", "G5 D6 B5 G6", 0.08, 0.4), sparkle(8, 0.6) * 0.3)),
    "minigames/wheel-tick": (QUIET, lambda: mix(crack(1200, 6500, 0.035, 130), band.drum("block")[:1800] * np.linspace(1, 0, 1800) * 0.6)),
    "minigames/wheel-spin": (NORMAL, lambda: mix(swish(300, 1800, 0.6, 0.7), roll(0.6, 10, 34, crack(1200, 6500, 0.03, 150)) * 0.5)),
    "minigames/wheel-stop": (NORMAL, lambda: notes("bell", "C6+G6 E6+C7", 0.14, 0.6)),
    "minigames/dice": (NORMAL, lambda: mix(*((crack(900, 4500, 0.05, 90) * rng.uniform(0.5, 1), at) for at in (0, 0.07, 0.13, 0.24, 0.31, 0.45, 0.52, 0.58)))),
    "minigames/bust": (NORMAL, lambda: mix(notes("brass", "Bb4 A4 Ab4 G4", 0.2, 0.19), (sweep(390, 180, 0.5) * 0.4, 0.75))),
    "minigames/climb": (QUIET, lambda: mix(crack(500, 3200, 0.07, 60), (crack(2500, 9000, 0.05, 90) * 0.4, 0.03), notes("marimba", "G4", 0.05, 0.1) * 0.5)),
    "minigames/slip": (NORMAL, lambda: mix(sweep(1500, 220, 0.9, 0.7) * 0.5, (thud(80, 0.3), 0.95), (crack(300, 4000, 0.25, 18), 0.95))),
    "minigames/mountain": (NORMAL, lambda: mix(swish(120, 700, 0.8, 0.7), (thud(60, 0.4), 0.7), (crack(200, 2500, 0.3, 14) * 0.6, 0.7))),
    **{f"minigames/jackpot-{n}": (NORMAL, lambda n=n: mix(thud(70 + 8 * n, 0.3), (notes("bell", ("C5+E5 G5", "D5+F#5 A5", "E5+G#5 B5", "G5+B5 D6 G6")[n - 1], 0.1, 0.7), 0.04), (sparkle(4 * n, 0.5) * 0.3, 0.1))) for n in range(1, 5)},
    "minigames/lock": (NORMAL, lambda: mix(crack(900, 5200, 0.05, 90), (crack(1500, 7000, 0.04, 120), 0.11), (notes("marimba", "G5 C6", 0.07) * 0.6, 0.16))),
    "minigames/golden-key": (LOUD, lambda: mix(crack(900, 5200, 0.05, 90), (swish(500, 4200, 0.5, 0.8) * 0.5, 0.1), (notes("bell", "E5+B5 G#5+E6 B5+G#6 E6+B6", 0.09, 0.9), 0.5), (sparkle(16, 1) * 0.4, 0.6))),
    "minigames/golden-lock": (LOUD, lambda: mix(roll(0.5, 8, 26, crack(700, 4200, 0.05, 90)) * 0.6, (thud(80, 0.3), 0.5), (notes("brass", "C5+E5+G5 G5+C6+E6", 0.16, 0.5), 0.55), (notes("bell", "C6+G6 E6+C7", 0.12, 0.8), 0.75), (sparkle(20, 1.1) * 0.4, 0.6))),
    "minigames/letter": (NORMAL, lambda: mix(swish(1800, 6500, 0.22, 0.3), (crack(2500, 9000, 0.08, 60) * 0.5, 0.12), (notes("vibes", "A5 E6", 0.08, 0.4) * 0.5, 0.2))),
    "minigames/cents": (NORMAL, lambda: mix(coins(7, 0.35), (notes("marimba", "C6 E6", 0.08) * 0.4, 0.1))),
    "minigames/jar": (LOUD, lambda: mix(coins(24, 1.1), (thud(110, 0.25), 0), (notes("vibes", "C5+G5 E5+C6 G5+E6 C6+G6", 0.1, 0.7), 0.3), (sparkle(18, 1) * 0.4, 0.6))),
    "minigames/flower": (NORMAL, lambda: mix((swish(500, 2600, 0.25, 0.7) * 0.4, 0), (notes("vibes", "D6 A6", 0.06, 0.5), 0.12))),
    "minigames/firefly": (LOUD, lambda: mix((swish(500, 2600, 0.25, 0.7) * 0.4, 0), (notes("vibes", "D5 F#5 A5 D6 F#6 A6", 0.075, 0.7), 0.12), (sparkle(18, 1.1) * 0.5, 0.3))),
    "minigames/shuffle": (NORMAL, lambda: mix(*((swish(700, 2600, 0.26, 0.5, 0.9) * 0.5, at) for at in (0, 0.52, 0.94, 1.28, 1.62, 2.04)), *((crack(700, 3200, 0.05, 80) * 0.5, at) for at in (0.48, 0.9, 1.24, 1.58, 2, 2.45)))),
    "minigames/cup": (NORMAL, lambda: mix(crack(800, 3600, 0.05, 80), (swish(500, 2400, 0.25, 0.6) * 0.5, 0.05), (notes("marimba", "G5 B5 D6", 0.07) * 0.6, 0.25))),
    "minigames/magic-star": (LOUD, lambda: mix(crack(800, 3600, 0.05, 80), (swish(500, 5200, 0.6, 0.8) * 0.5, 0.05), (notes("bell", "D5+A5 F#5+D6 A5+F#6 D6+A6", 0.1, 0.9), 0.35), (sparkle(22, 1.2) * 0.5, 0.4))),
    "minigames/vault-in": (NORMAL, lambda: mix((thud(70, 0.35), 0), (crack(300, 2600, 0.2, 22) * 0.5, 0.02), (notes("bell", "A4+E5 C5+A5", 0.16, 0.7) * 0.6, 0.2))),
    "minigames/fuse": (NORMAL, lambda: mix(swish(2500, 9000, 0.9, 0.8) * 0.5, roll(0.8, 18, 40, crack(3000, 11000, 0.02, 160)) * 0.4, (notes("marimba", "A4 E5", 0.1) * 0.5, 0))),
    "minigames/firecrackers": (NORMAL, lambda: mix(*((crack(600 + 120 * (n % 4), 9000, 0.09, 42) * (1 - 0.05 * n), at) for n, at in enumerate((0, 0.07, 0.16, 0.2, 0.31, 0.36, 0.45, 0.56))), (sparkle(12, 0.7) * 0.3, 0.1))),
    "minigames/vault-wheel": (NORMAL, lambda: mix(roll(0.95, 10, 26, crack(900, 5200, 0.03, 130)) * 0.7, swish(300, 1300, 0.95, 0.6) * 0.4, (thud(90, 0.2), 0.92))),
    "minigames/vault-open": (LOUD, lambda: mix(thud(60, 0.5), swish(200, 2400, 0.4, 0.7) * 0.5, (fanfare("A4+C#5+E5 E5+A5 C#6+E6+A6", 0.13, 1) * 0.8, 0.3), (coins(18, 1) * 0.5, 0.4), (sparkle(20, 1.1) * 0.35, 0.5))),
    "minigames/tickets": (NORMAL, lambda: mix(*((swish(1800, 6000, 0.14, 0.5) * 0.5, 0.07 * n) for n in range(7)), (notes("marimba", "C5 E5 G5 B5 C6", 0.08) * 0.5, 0.1))),
    "minigames/digit": (NORMAL, lambda: mix(roll(0.7, 12, 34, crack(800, 4200, 0.03, 130)) * 0.5, swish(300, 2600, 0.8, 0.8) * 0.4, (notes("bell", "E5+G5 G5+C6 C6+E6", 0.1, 0.8), 1.05))),
    "minigames/lucky-number": (LOUD, lambda: mix((fanfare("G4 C5 E5 G5+C6 E5+G5+C6 G5+C6+E6", 0.11, 1.3), 0), (notes("bell", "C6 E6 G6 C7 G6 E6 C7", 0.1, 0.7) * 0.4, 0.3), (coins(28, 1.6) * 0.4, 0.4))),
    "minigames/ball": (NORMAL, lambda: mix((thud(70, 0.25), 0), roll(0.95, 30, 44, crack(120, 700, 0.05, 60)) * 0.8, swish(120, 500, 0.95, 0.4) * 0.6)),
    "minigames/pins": (NORMAL, lambda: mix((thud(120, 0.2), 0), *((crack(700 + 90 * n, 3800, 0.07, 70) * (1 - 0.08 * n), at) for n, at in enumerate((0, 0.03, 0.08, 0.12, 0.2, 0.27, 0.38, 0.5))))),
    "minigames/strike": (LOUD, lambda: mix((thud(90, 0.3), 0), *((crack(700 + 90 * n, 4200, 0.08, 60), at) for n, at in enumerate((0, 0.02, 0.05, 0.08, 0.12, 0.17, 0.24, 0.33, 0.45))), (fanfare("G5 C6 E6+G6", 0.09, 0.8) * 0.7, 0.35), (sparkle(16, 0.9) * 0.35, 0.4))),
    "minigames/tag-right": (LOUD, lambda: mix(crack(1500, 7000, 0.05, 90), (notes("bell", "G5+D6 B5+G6 D6+B6", 0.09, 0.8), 0.08), (band.drum("block") * 0.6, 0.02), (sparkle(14, 0.8) * 0.35, 0.25))),
    "minigames/tag-wrong": (NORMAL, lambda: mix(crack(900, 4000, 0.06, 80), (notes("reed", "E4 Eb4", 0.14, 0.16) * 0.6, 0.05), (swish(1800, 400, 0.45, 0.4) * 0.5, 0.3))),
    "minigames/price": (LOUD, lambda: mix(*((thud(150, 0.1), 0.12 * n) for n in range(3)), (notes("bell", "C6+E6", 0.1, 1.1), 0.4), (fanfare("G4+C5 C5+E5 E5+G5 G5+C6+E6", 0.12, 1.2) * 0.8, 0.45), (coins(22, 1.3) * 0.45, 0.6))),
    "minigames/rally": (NORMAL, lambda: mix(sweep(90, 260, 0.7) * 0.5, swish(200, 2600, 0.8, 0.7) * 0.5, (notes("brass", "E4+B4 A4+E5", 0.16, 0.3) * 0.6, 0.5))),
    "missions/complete": (NORMAL, lambda: mix(notes("marimba", "D5 F#5 A5 D6", 0.07), (notes("bell", "F#6+D7", 0.1, 0.5) * 0.5, 0.25))),
    "streaks/gain": (NORMAL, lambda: mix(swish(400, 2500, 0.35, 0.8) * 0.6, (notes("piano", "E5 G#5 B5 E6", 0.055, 0.4), 0.1))),
    "streaks/fall": (NORMAL, lambda: mix(sweep(1300, 260, 0.9, 0.8) * 0.35, (swish(2200, 500, 0.9, 0.3) * 0.5, 0))),
    "streaks/road": (NORMAL, lambda: mix(swish(300, 2600, 0.6, 0.7) * 0.5, (notes("piano", "C5+E5 G5 C6 E6+G6", 0.09, 0.5), 0.15))),
    "streaks/box": (NORMAL, lambda: mix((swish(500, 200, 0.4, 0.6) * 0.7, 0), (notes("piano", "C4+G4", 0.05, 0.5), 0.42), (swish(400, 3000, 0.35, 0.8) * 0.6, 0.7), (notes("piano", "C5+E5 G5+C6 E6 G6", 0.07, 0.5), 0.8))),
    "streaks/lose": (NORMAL, lambda: notes("piano", "E5 C5 A4 F4", 0.13, 0.3)),
    "challenges/start": (NORMAL, lambda: mix(*((notes("brass", "G4+C5", 0.1, 0.16) * 0.6, 0.3 * n) for n in range(2)), (notes("brass", "C5+E5+G5", 0.1, 0.7), 0.6), (swish(500, 3500, 0.6, 0.4) * 0.5, 0.6))),
    "achievements/earned": (NORMAL, lambda: mix(notes("vibes", "E5 B5 E6", 0.08, 0.5), (sparkle(6, 0.5) * 0.3, 0.16))),
    "chat/send": (QUIET, lambda: mix(sweep(500, 1300, 0.14, 0.7), swish(900, 3500, 0.18, 0.6) * 0.3)),
    **{f"seasons/{theme}-in": (NORMAL, lambda theme=theme: season(theme, False)) for theme in SEASONS},
    **{f"seasons/{theme}-won": (LOUD, lambda theme=theme: season(theme, True)) for theme in SEASONS},
    "teams/peg": (-29, lambda: mix(band.drum("block") * 0.5, notes("marimba", "E6", 0.05, 0.1) * 0.5)),
    "teams/chip": (QUIET, lambda: mix(band.drum("block"), notes("marimba", "B5") * 0.5)),
}


def room(sound):
    """A little of the place around it."""
    echo = rng.standard_normal(int(0.35 * RATE)) * np.exp(-16 * time(0.35))
    echo = signal.sosfilt(signal.butter(1, [400, 5000], "band", fs=RATE, output="sos"), echo)
    wet = signal.fftconvolve(sound, echo / np.sqrt((echo ** 2).sum()))
    wet[:len(sound)] += sound * 5
    return wet


def main():
    for name in sys.argv[1:] or EFFECTS:
        target, make = EFFECTS[name]
        audio.write(name, audio.level(audio.trim(room(make()), floor=-42, fade_out=0.05), target), quality=3)


main()
