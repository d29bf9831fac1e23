title Snow and petals
scene park Mirea
  particles snow 0 2 -1.1
- Snow.
- Petals, too.
  particles petals 0 2 -1.1
