; The synthesizers, played by csound. A note is: i "name" start length key velocity(0..1)
sr = 48000
ksmps = 16
nchnls = 2
0dbfs = 1
seed 7

opcode Saw, aa, iii  ; pitch, detune in cents, place -1..1
  icps, icents, iplace xin
  iphase random 0, 1
  a1 vco2 0.2, icps * cent(icents), 16, 0.5, iphase
  xout a1 * sqrt((1 - iplace) / 2), a1 * sqrt((1 + iplace) / 2)
endop

opcode Super, aa, ii  ; seven saws across the stage
  icps, iwide xin
  a1, ar1 Saw icps, 0, 0
  a2, ar2 Saw icps, -iwide * 0.24, -0.5
  a3, ar3 Saw icps, iwide * 0.26, 0.5
  a4, ar4 Saw icps, -iwide * 0.6, 0.8
  a5, ar5 Saw icps, iwide * 0.57, -0.8
  a6, ar6 Saw icps, -iwide, -1
  a7, ar7 Saw icps, iwide * 0.96, 1
  xout a1 + 0.8 * (a2 + a3 + a4 + a5 + a6 + a7), ar1 + 0.8 * (ar2 + ar3 + ar4 + ar5 + ar6 + ar7)
endop

opcode Vibrato, k, ii  ; pitch, share: held notes begin to shake
  icps, ishare xin
  kgrow linseg 0, 0.25, 0, 0.3, 1, 9, 1
  kshake lfo kgrow * ishare, 5.6
  xout icps * (1 + kshake)
endop

instr saws
  icps = cpsmidinn(p4)
  a1, a2 Super icps, 17
  kenv expsegr 0.01, 0.004, 1, 0.25, 0.7, 2, 0.6, 0.18, 0.001
  kcut expsegr 5000 + 9000 * p5, 0.3, 3500 + 6000 * p5, 3, 3500 + 5000 * p5, 0.2, 900
  outs butterlp(a1, kcut) * kenv * p5, butterlp(a2, kcut) * kenv * p5
endin

instr pad
  icps = cpsmidinn(p4)
  a1, a2 Super icps, 13
  kenv linsegr 0, 0.35, 1, 60, 1, 0.9, 0
  kslow lfo 0.25, 0.13
  kcut = 1700 * (1 + kslow) * (0.6 + p5)
  outs butterlp(a1, kcut) * kenv * p5, butterlp(a2, kcut) * kenv * p5
endin

instr glass  ; a pad without edges: overtones come and go
  icps = cpsmidinn(p4)
  kenv linsegr 0, 0.25, 1, 60, 1, 1.1, 0
  kindex lfo 0.5, 0.21
  a1 foscili 0.3, icps * cent(4), 1, 2, 0.8 + kindex
  a2 foscili 0.3, icps * cent(-4), 1, 3, 0.7 - kindex * 0.6
  outs (a1 + 0.4 * a2) * kenv * p5, (a2 + 0.4 * a1) * kenv * p5
endin

instr pluck
  icps = cpsmidinn(p4)
  a1, a2 Super icps, 9
  kenv expsegr 1, 0.5, 0.05, 2, 0.001, 0.15, 0.0001
  kcut expseg 2500 + 9000 * p5, 0.09, 1800, 0.5, 500, 5, 300
  outs moogladder(a1, kcut, 0.25) * kenv * p5, moogladder(a2, kcut, 0.25) * kenv * p5
endin

instr lead
  kcps Vibrato cpsmidinn(p4), 0.006
  a1 vco2 0.3, kcps * 1.002
  a2 vco2 0.3, kcps * 0.998
  a3 vco2 0.25, kcps * 0.5, 10
  kenv linsegr 0, 0.006, 1, 0.3, 0.8, 9, 0.7, 0.12, 0
  kcut expseg 9000, 0.3, 4500, 9, 3500
  a4 moogladder a1 + a2 + a3, kcut, 0.15
  outs a4 * kenv * p5, a4 * kenv * p5
endin

instr square  ; hollow and a little nasal: a signal in the night
  kcps Vibrato cpsmidinn(p4), 0.005
  kpulse lfo 0.12, 0.7
  a1 vco2 0.32, kcps * 1.0015, 2, 0.5 + kpulse
  a2 vco2 0.32, kcps * 0.9985, 2, 0.42 - kpulse
  kenv linsegr 0, 0.004, 1, 0.25, 0.75, 9, 0.65, 0.1, 0
  kcut expseg 11000, 0.25, 5000, 9, 4000
  a3 moogladder a1 + a2, kcut, 0.2
  outs a3 * kenv * p5, a3 * kenv * p5
endin

instr soft  ; nearly a flute, with breath
  kcps Vibrato cpsmidinn(p4), 0.005
  a1 vco2 0.4, kcps, 12
  a2 oscili 0.2, kcps * 2
  kair expseg 0.12, 0.08, 0.02, 9, 0.02
  anoise noise kair, 0
  a3 butterbp anoise, kcps * 3, kcps * 3
  kenv linsegr 0, 0.02, 1, 0.3, 0.85, 9, 0.8, 0.14, 0
  outs (a1 + a2 + a3) * kenv * p5, (a1 + a2 + a3) * kenv * p5
endin

instr bass
  icps = cpsmidinn(p4)
  a1 vco2 0.35, icps
  a2 vco2 0.3, icps * 1.003, 10
  asub oscili 0.7, icps
  kenv linsegr 0, 0.003, 1, 0.3, 0.85, 9, 0.7, 0.04, 0
  kcut expseg 900 + 3500 * p5, 0.16, 500, 9, 350
  a3 moogladder a1 + a2, kcut, 0.2
  a4 = tanh(1.6 * (a3 + asub)) * kenv * p5
  outs a4, a4
endin

instr growl  ; a bass that chews: its filter moves with the eighths
  icps = cpsmidinn(p4)
  a1 vco2 0.35, icps
  a2 vco2 0.35, icps * 1.006
  a3 vco2 0.25, icps * 2.003, 10
  asub oscili 0.6, icps
  kenv linsegr 0, 0.003, 1, 0.2, 0.8, 9, 0.7, 0.04, 0
  kcut expseg 3500 + 3000 * p5, 0.12, 900, 0.4, 650, 9, 600
  a4 moogladder a1 + a2 + a3, kcut, 0.45
  a5 = tanh(2.2 * (a4 + asub)) * kenv * p5
  outs a5, a5
endin

instr sub  ; deep, with overtones that a phone can play
  icps = cpsmidinn(p4)
  kfall expseg 1.6, 0.03, 1, 9, 1
  a1 oscili 0.9, icps * kfall
  a2 oscili 0.35, icps * 2
  a3 oscili 0.2, icps * 3
  kenv linsegr 0, 0.004, 1, 0.5, 0.8, 9, 0.6, 0.08, 0
  a4 = tanh(1.8 * (a1 + a2 + a3)) * kenv * p5
  outs a4, a4
endin

instr bell
  icps = cpsmidinn(p4)
  kenv expsegr 1, 2.2, 0.01, 0.4, 0.0001
  kindex expseg 2.2, 0.5, 0.3, 3, 0.1
  a1 foscili 0.4, icps, 1, 3.5, kindex
  a2 foscili 0.4, icps * 1.002, 1, 3.5, kindex
  outs a1 * kenv * p5, a2 * kenv * p5
endin

instr chime  ; glass and metal, far away
  icps = cpsmidinn(p4)
  kenv expsegr 1, 3, 0.01, 0.9, 0.0001
  kindex expseg 1.6, 0.9, 0.2, 3, 0.1
  a1 foscili 0.35, icps * 1.001, 1, 2.76, kindex
  a2 foscili 0.35, icps * 0.999, 1, 5.4, kindex * 0.5
  outs (a1 + 0.5 * a2) * kenv * p5, (a2 + 0.5 * a1) * kenv * p5
endin
