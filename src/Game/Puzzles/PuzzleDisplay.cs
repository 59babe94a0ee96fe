/*
 * Draws a puzzle from the player's rows and keeps it current while rounds and jokers add pieces.
 * setPuzzle clears the old picture, creates an instance and a label for each place in the grid,
 * and holds back what the round has earned. addEarnedPiece then reveals those pieces, singly or in
 * a batch through _pending. Converted jokers take the same path after a short delay. Instances
 * listen to the player's rows and the display listens to the joker row set, so both must be
 * released when the picture changes or goes away.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// A whole picture with the pieces that the player has, and how many of each. What was won in a round that is still being shown
/// only appears when it is added.
/// </summary>
public sealed partial class PuzzleDisplay : Component
{
    const float WildDelay = 0.25f;

    [Field] PuzzleShaderController _shader;
    [Field] SceneObject _parent;
    [Field] MonoTray2 _labels;
    [Field] TextLocalized? _progress;

    /// <summary>Players may put a joker where a piece is missing.</summary>
    [Field] public bool allowWildSpending { get; set; }

    /// <summary>Where pieces fly, in front of the picture, and where they wait.</summary>
    [Field] public SceneObject? animationLayer { get; set; }
    [Field] public SceneObject? animationLayerBase { get; set; }

    /// <summary>
    /// Places of new pieces that the picture doesn't show yet; they wait here until addEarnedPiece
    /// is told to update the texture.
    /// </summary>
    readonly List<int> _pending = [];
    /// <summary>
    /// Shares its index with _pieceLabels, the one from mapPuzzleIndex. An entry is null where no
    /// design row fills the place.
    /// </summary>
    PuzzlePieceInstance?[] _instances = [];
    VuzavoviPuzzlePieceUI[] _pieceLabels = [];
    ExchangeNode _node = null!;
    /// <summary>
    /// Kept so that Forget unsubscribes from the very row set that FollowJokers subscribed to.
    /// </summary>
    VexmorRowSet? _jokers;

    /// <summary>The player has touched a piece that is missing.</summary>
    public event Action? afterPuzzlePieceTapped;

    public PuzzleData? puzzleData { get; private set; }
    public SceneObject puzzleTransform => _shader.Object;

    /// <summary>
    /// A claimed node whose maxClaims is -1 is not over, so its pieces are still shown.
    /// </summary>
    bool IsOver => _node.claimed && _node.maxClaims != -1;

    /// <param name="earned">What was won in the round that is being shown.</param>
    public void setPuzzle(ExchangeNode node, IReadOnlyList<PuzzlePiece>? earned = null)
    {
        // Comes first, while the old instances are still at hand to be taken off their rows.
        Clear();
        _node = node;
        if (!node.typeRow.hasColumn("puzzle"))
            Log.Error($"Puzzle Exchange Node {node.typeId} on table {node.typeTableName} does not have a key `puzzle` required to contain a reference to that node's puzzle data.");
        _shader.puzzle = puzzleData = PuzzleData.Of(node);
        (_shader.drawLines, _shader.alphaInsteadOfGreyscale, _shader.puzzleComplete) = (true, false, IsOver);
        if (IsOver)
            _shader.enableAllPieces();
        else
            _shader.clearPuzzle();
        // A picture that is over, locked or without data gets no instances or labels. Instance
        // then finds nothing, and getNumPieces gives 0.
        if (puzzleData != null && !IsOver && !node.isLockedByRules())
            ShowPieces(puzzleData, earned ?? []);
        FollowJokers();
    }

    void ShowPieces(PuzzleData puzzleData, IReadOnlyList<PuzzlePiece> earned)
    {
        _instances = new PuzzlePieceInstance?[puzzleData.sizeX * puzzleData.sizeY];
        _pieceLabels = new VuzavoviPuzzlePieceUI[_instances.Length];
        // Rows whose index lies beyond the grid are left out.
        foreach (TypeRow row in PiecesOf(_node))
            if (puzzleData.mapPuzzleIndex(row.getInt("index_x"), row.getInt("index_y")) is var index && index < _instances.Length)
                _instances[index] = new(row);
        // Must come before the labels and the shader, which both go by shown: with 3 owned and 2
        // of them earned, the label starts at 1.
        foreach (PuzzlePiece piece in earned)
            if (Instance(piece) is { } instance)
                instance.earnedDuringDisplay++;
        GridLayout grid = _labels.Object.Get<GridLayout>()!;
        (grid.Columns, grid.Cell) = (puzzleData.sizeX, _labels.Object.Size / new Vector2(puzzleData.sizeX, puzzleData.sizeY));
        // Labels are added row by row, while the index runs down the columns: in a grid 3 high, x
        // = 2 and y = 1 is 2 * 3 + 1 = 7.
        for (int y = 0; y < puzzleData.sizeY; y++)
            for (int x = 0; x < puzzleData.sizeX; x++)
            {
                int index = puzzleData.mapPuzzleIndex(x, y);
                _pieceLabels[index] = _labels.addDefaultVuzavovi<VuzavoviPuzzlePieceUI>(label =>
                {
                    label.onWildPuzzlePieceTap += TellTapped;
                    label.afterPuzzlePieceConverted += HandleConverted;
                    label.initialize(x, y, _node, _instances[index], allowWildSpending);
                    label.setAmountText(_instances[index]?.shown ?? 0);
                });
            }
        _shader.setPieces(Enumerable.Range(0, _instances.Length).Where(i => _instances[i]?.shown > 0));
    }

    /// <summary>The design rows of a picture's pieces.</summary>
    public static IEnumerable<TypeRow> PiecesOf(ExchangeNode node)
    {
        (string? table, string column) = node.typeTableName == "bingo_episodes" ? (PuzzlePiece.EpisodePieces, "episode")
            : (node.parent is { } group ? EventPuzzles.PiecesOf(group) : null, "puzzle_id");
        // A row belongs to the picture when its "episode" or "puzzle_id" is the node's type id.
        // Without a parent or a piece table, the result is empty.
        return table == null ? [] : TypeSelect.Select(table)?.rows.Where(row => row.getInt(column) == node.typeId) ?? [];
    }

    /// <summary>
    /// Goes by the place in the grid alone, so the piece has to be one of the picture on display.
    /// </summary>
    PuzzlePieceInstance? Instance(PuzzlePiece piece) => piece.pieceShaderIndex < _instances.Length ? _instances[piece.pieceShaderIndex] : null;

    /// <summary>
    /// Looks up by the piece's type id, and includes what was earned but not yet revealed.
    /// </summary>
    public int getNumPieces(int pieceId) => Array.Find(_instances, instance => instance?.pieceTypeRow.id == pieceId)?.amountOwned ?? 0;

    public void updateToCurrentProgress() => setProgress(_node.getReq().progressHuman());

    public void setProgress(double progress) => _progress?.apply(Helpers.Number(progress), Helpers.Number(_node.getReq().targetHuman()));

    /// <param name="updateTexture">Whether the picture shows it, and all that were added before, now.</param>
    public void addEarnedPiece(PuzzlePiece piece, bool updateTexture, bool animateNewTag)
    {
        if (Instance(piece) is { } instance)
        {
            VuzavoviPuzzlePieceUI label = _pieceLabels[piece.pieceShaderIndex];
            label.setAmountText(instance.amountOwned);
            // Equal when every copy came during this display, so the piece was missing before.
            // With 2 owned and 2 earned, it goes onto the picture; with 3 owned and 1 earned, it
            // is there already and only the number changes.
            if (instance.amountOwned == instance.earnedDuringDisplay)
            {
                if (animateNewTag)
                    label.animateInNewTag();
                _pending.Add(piece.pieceShaderIndex);
            }
        }
        // Without updateTexture the places stay in _pending, so that several pieces can appear
        // together with a later call.
        if (!updateTexture || _pending.Count == 0)
            return;
        _shader.setPieces(_pending);
        _pending.Clear();
    }

    public void UpdateWildPuzzlePieceUI()
    {
        foreach (VuzavoviPuzzlePieceUI label in _pieceLabels)
            label.checkWildPuzzlePieceBalance();
    }

    void FollowJokers()
    {
        // Both setPuzzle and OnEnable come here; without this, the handler would be subscribed
        // twice.
        Forget();
        _jokers = Game.Me!.getRowSet("expirables");
        _jokers.OnFrameAfterChange += UpdateWildPuzzlePieceUI;
    }

    void TellTapped() => afterPuzzlePieceTapped?.Invoke();

    void HandleConverted(PuzzlePiece piece)
    {
        SoundPlayer.PlaySoundClip(_wildUsedSfx);
        TellTapped();
        UpdateWildPuzzlePieceUI();
        // The earned count goes up first because addEarnedPiece compares it with the amount owned.
        // For a missing piece that now has 1, it is 1 against 1 and the piece appears; with 0
        // earned it would be taken for one already shown.
        Helpers.DelayedCallback(this, () =>
        {
            if (Instance(piece) is { } instance)
                instance.earnedDuringDisplay++;
            addEarnedPiece(piece, updateTexture: true, animateNewTag: false);
        }, WildDelay);
    }

    void Clear()
    {
        Forget();
        foreach (PuzzlePieceInstance? instance in _instances)
            instance?.cleanup();
        (_instances, _pieceLabels) = ([], []);
        _pending.Clear();
        _labels.clear();
    }

    void Forget()
    {
        _jokers?.OnFrameAfterChange -= UpdateWildPuzzlePieceUI;
        _jokers = null;
    }

    /// <summary>Jokers may have come while something else was in front of the picture.</summary>
    protected override void OnEnable()
    {
        // Without labels there is nothing that a change of jokers could alter.
        if (_pieceLabels.Length == 0)
            return;
        FollowJokers();
        UpdateWildPuzzlePieceUI();
    }

    /// <summary>
    /// Changes are missed from here on, which is why OnEnable refreshes the labels itself after
    /// subscribing again.
    /// </summary>
    protected override void OnDisable() => Forget();

    protected override void OnDestroy()
    {
        // The rows belong to the player's row sets, not to this display, and would go on calling
        // the instances.
        foreach (PuzzlePieceInstance? instance in _instances)
            instance?.cleanup();
    }

    /// <summary>A piece of the picture, and how many of it the player has.</summary>
    public sealed class PuzzlePieceInstance
    {
        readonly VexmorRow _row;

        public PuzzlePieceInstance(TypeRow piece)
        {
            pieceTypeRow = piece;
            (xPos, yPos) = (piece.getInt("index_x"), piece.getInt("index_y"));
            _row = Game.Me!.getRowSet(piece.table.name).getOrCreate(piece.id);
            _row.onUpdate += Read;
            // The event only tells of later changes, so the first amount is read here.
            Read(_row);
        }

        public TypeRow pieceTypeRow { get; }
        public int xPos { get; }
        public int yPos { get; }
        public int amountOwned { get; private set; }
        public bool owned => amountOwned > 0;
        public int earnedDuringDisplay { get; set; }
        /// <summary>
        /// What the player had before the round, as long as earnedDuringDisplay holds all that came
        /// since.
        /// </summary>
        internal int shown => amountOwned - earnedDuringDisplay;

        void Read(VexmorRow row) => amountOwned = row.getInt("amount");

        public void cleanup() => _row.onUpdate -= Read;
    }
}
